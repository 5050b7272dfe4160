#pragma once

#include "app/manager/BattleArgs.h"

namespace game {

/// The one way into and out of every battle (`ixo.battle`):
///
///     ixo.battle->enter(lineUp, BattleType::DEVIL_TRIALS,
///                       {.stage = stage, .mode = DevilArgs{.type = difficulty}});
class BattleSwitch {
public:
    virtual ~BattleSwitch() = default;

    /// Asks the server for the fight and opens the battle scene; after a refusal the player stays
    /// where he is. The line-up is by place: 0 nobody, LEADER, or a pet.
    virtual void enter(const std::vector<int64_t>& roleIds, BattleType type, BattleArgs args) = 0;
    /// Settles a fight that is over or was skipped, opens its result and leads the player back.
    virtual void exit(const combat::BattleRecord& rcd, BattleType type, BattleArgsPtr args) = 0;
};

}  // namespace game
