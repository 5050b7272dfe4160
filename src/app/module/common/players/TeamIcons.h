#pragma once

#include <vector>

#include "app/config/heroes/TeamRules.h"
#include "app/extension/Call.h"
#include "app/model/goods/IconData.h"
#include "engine/scene/Node.h"

namespace game::common {

/// Beside the leader's.
inline constexpr size_t COMPANION_PLACES = TEAM_PLACES - 1;

/// The companions of a player's team, in the nodes "pet_1" to "pet_6" of a layout; an icon of
/// nobody is an empty slot. Whom `companionsIn` names, or those whom the server has sent.
/// `tapped` is told the companion's id.
void showCompanions(const engine::Node& card, const std::vector<IconData>& companions,
                    const Call<int64_t>& tapped = {});

}  // namespace game::common
