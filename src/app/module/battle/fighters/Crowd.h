#pragma once

namespace game::battle {

class BattleRoleList;

/// The fight lets any number of units stand on one spot. This moves their views apart along their
/// lanes, a little in each frame, until each can be seen; the fight knows nothing of it.
void spreadCrowd(const BattleRoleList& roleList, double dt);

}  // namespace game::battle
