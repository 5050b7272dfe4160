#pragma once

#include "app/config/goods/equip/Equip_Master.h"
#include "app/config/heroes/Units.h"
#include "engine/scene/Node.h"

namespace game {

constexpr double SUIT_BANNER_SECONDS = 1.5;

/// Names a suit that has become active, and what it adds for somebody who attacks in this way,
/// above the middle of a layer. It goes by itself.
void showSuitBanner(engine::Node& layer, const Equip_MasterRow& suit, AttackKind kind);

}  // namespace game
