#pragma once

#include <vector>

#include "app/config/table/Values.h"

namespace game {

/// A present that a guest can give in the church.
struct Marriage_HBRow {
    static constexpr const char* TABLE = "Marriage_HB";
    int ID = 0;
    TextId Name;
    int Cost = 0;  // diamonds
    int Vip = 0;
    int Type = 0;  // how often each guest can give it
    std::vector<ItemCount> Rewards;
    COLUMNS(Marriage_HBRow, ID, Name, Cost, Vip, Type, Rewards)
};

}  // namespace game
