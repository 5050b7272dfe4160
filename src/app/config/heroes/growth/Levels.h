#pragma once

#include <algorithm>

/// How levels are counted: from 1 to 100, and from 1 again after each rebirth. Where a level goes
/// on counting, 101 is the first one after a rebirth. A record keeps the level of the first life,
/// and beside it those reached since each rebirth.
namespace game {

constexpr int CHARACTER_MAX_LEVEL = 100;

/// The rebirths behind a level that goes on counting, and what it is called since the last one.
constexpr int rebirthsAt(int level) { return std::max(level - 1, 0) / CHARACTER_MAX_LEVEL; }
constexpr int levelSinceRebirth(int level) {
    return level - CHARACTER_MAX_LEVEL * rebirthsAt(level);
}

/// The level that goes on counting, from a record's.
constexpr int totalLevel(int level, const auto& sinceRebirths) {
    for (const auto reached : sinceRebirths) level += int(reached);
    return level;
}
/// The level since the last rebirth, as players call it.
constexpr int shownLevel(int level, const auto& sinceRebirths) {
    return sinceRebirths.empty() ? level : int(*sinceRebirths.rbegin());
}

}  // namespace game
