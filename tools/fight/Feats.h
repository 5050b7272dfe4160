#pragma once

#include <vector>

#include "tools/fight/Trials.h"

/// What modes and tasks ask of a player, and from which level on he masters it.
namespace game::combat {

struct Feat {
    const char* mode;
    BattleType type;
    std::vector<int64_t> stages;  ///< one after another, with the wounds of those before
    int opens = 0;                ///< the leader's level; 0 where only the stages before it lock it
    double damage = 0;            ///< that masters it; 0: it has to be won
};

/// How some teams of one level fare, on average.
struct Attempt {
    double mastered = 0;  ///< a share of the teams
    double reached = 0;   ///< a share of the damage or of the stages
    double seconds = 0;   ///< of a fight
    double life = 0;      ///< the share left after the last one
    double power = 0;
};
Attempt attempt(Trials& trials, const Feat& feat, int level, int seeds);

/// The lowest level at which more than that share of the teams master it; above the highest when
/// there is none.
int masteredAt(Trials& trials, const Feat& feat, int seeds, double share = 0.5);

}  // namespace game::combat
