#pragma once

#include "engine/scene/Node.h"

namespace game::common {

/// A player's "V3" around a holder's origin; nothing for one without a VIP level.
void vipIn(engine::Node& holder, int level);

}  // namespace game::common
