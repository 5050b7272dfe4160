#pragma once

#include <utility>

#include "app/config/campaign/Stage.h"
#include "app/config/table/Tables.h"

/// The weekly ladder of the hunting ground.
namespace game {

/// The diamonds for starting the ladder again before the week is over.
constexpr int HUNTING_RESET_DIAMOND = 500;
constexpr int HUNTING_RESETS_A_WEEK = 2;
/// Seconds before the week ends, from which on no fight begins.
constexpr int64_t HUNTING_LAST_FIGHT_BEFORE = 120;

const Stage_LeyuanRow* huntingLevel(const Tables& tables, int level);
/// The next rewards from a level on, and the level that has them: not every level does.
std::pair<int, const Stage_LeyuanRow*> nextHuntingReward(const Tables& tables, int level);

}  // namespace game
