#pragma once

#include <array>
#include <vector>

#include "app/config/table/Values.h"

namespace game {

struct CountChance {
    int count = 0;
    int percent = 0;
    PARTS(CountChance, count, percent)
};

/// A way of enchanting an heirloom. The server rolls; the client shows what it takes.
struct Inherit_UpgradeRow {
    static constexpr const char* TABLE = "Inherit_Upgrade";

    int ID = 0;  ///< heirloom × 100 + way
    std::vector<ItemCount> ITEM;
    std::vector<CountChance> Effect_Num;  ///< how many of the five values change
    std::array<int, 3> C_Chance{};        ///< percent for a rise, a fall, nothing
    std::array<int, 2> Up_Range{};        ///< per mille of the highest value
    std::array<int, 2> Low_Range{};
    std::array<int, 2> Limit{};  ///< the most that fall, the fewest that rise

    COLUMNS(Inherit_UpgradeRow, ID, ITEM, Effect_Num, C_Chance, Up_Range, Low_Range, Limit)
};

}  // namespace game
