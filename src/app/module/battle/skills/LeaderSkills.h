#pragma once

#include "app/combat/Fight.h"
#include "app/module/battle/fighters/BattleRoleList.h"

namespace game::battle {

/// The leader's manual skills, from the tap on a button, over the aim that the player may have to
/// drag, to the request to the fight.
class LeaderSkills {
public:
    /// A streamed fight gets its requests by way of the server.
    LeaderSkills(combat::Fight& fight, const BattleRoleList& roleList, bool streamed);

    void tap(int button, int64_t skill);
    /// The aim has been dragged, or the skill that runs is tapped again.
    void request(combat::ManualRequest request);
    /// The drag marker is gone.
    void endAim() { aiming_ = false; }

private:
    combat::Fight& fight_;
    const BattleRoleList& roleList_;
    const bool streamed_;
    int cast_ = 0;   ///< the button of the skill that the leader casts
    int aimed_ = 0;  ///< and of the one that the player aims, or has aimed last
    bool aiming_ = false;
};

}  // namespace game::battle
