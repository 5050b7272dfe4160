#pragma once

#include <optional>

#include "app/module/common/icons/Icons.h"

namespace game {
struct PlayerBrief;
struct RoleSnapshot;
}  // namespace game

namespace game::common {

/// A player's head with level and VIP mark, as large as its holder; made at the first call, so that
/// a row of a list can call it at each filling.
///
///     playerHeadIn(cell.get("head"), member.snap).onClick([name] { showCard(name); });
CharIcon& playerHeadIn(engine::Node& holder, const RoleSnapshot& player);
CharIcon& playerHeadIn(engine::Node& holder, const PlayerBrief& player);
/// Without a VIP level there is no mark.
CharIcon& playerHeadIn(engine::Node& holder, IconData head, std::optional<int> vipLevel);

}  // namespace game::common
