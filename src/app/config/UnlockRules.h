#pragma once

#include <functional>
#include <vector>

#include "app/config/Function.h"
#include "app/config/table/Tables.h"

/// When a function of the game is unlocked: the table Function has the level, story or pet that
/// each waits for (FunctionIds.h).
namespace game {

/// How far a player has come, in all that functions can wait for.
struct Reached {
    std::function<bool(int64_t event)> story;  ///< whether the chain of this event has begun
    std::function<int(int64_t id)> petLevel;   ///< 0 for a pet that he hasn't got
    int leaderLevel = 0;                       ///< before the first rebirth
};

/// Whether all that is named was reached. A condition that names nothing never is.
bool isMet(const UnlockCondition& condition, const Reached& reached);
/// What has no row (null) or no condition is open to everybody.
bool isUnlocked(const FunctionRow* function, const Reached& reached);

/// Those that open at exactly this level of the leader.
std::vector<const FunctionRow*> getNewFunction(const Tables& tables, int level);

}  // namespace game
