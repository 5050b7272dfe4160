/*
 * Registers the maker of the Stamina table, one computed row per level from 1 to 200.
 */
#include "Maker.h"

using game::Tables;

namespace {

constexpr int TOP_COMBINED_LEVEL = 200;

const Maker stamina("Stamina", [](const Tables&) {
    // The two formulas meet without a dip: level 20 gives 98, level 21 gives 100.
    const auto cap = [](int level) { return level <= 20 ? 58 + 2 * level : 79 + level; };
    const auto grantedAtLevelUp = [](int level) {
        return level <= 20 ? 18 : level <= 25 ? 24 : level <= 30 ? 36 : 54;
    };
    TableText text({"LEVEL", "TOTAL", "Re_Stamina"});
    for (int level = 1; level <= TOP_COMBINED_LEVEL; ++level)
        text.row(level, cap(level), grantedAtLevelUp(level));
    return text;
});

}  // namespace
