#pragma once

#include <vector>

#include "app/config/table/Values.h"

namespace game {

/// A shop with a currency of its own, and what its keeper has to say.
struct Shop_CurrencyRow {
    static constexpr const char* TABLE = "Shop_Currency";
    enum Shop : int { ARENA = 1, TOWER, GUILD, GROUP_BATTLE, MARRIAGE };
    int Shop_ID = 0;
    int64_t Currency = 0;
    int64_t Refresh_Currency = 0;
    std::vector<int> Refresh_Consume;  ///< for each refresh of a day; the last holds on
    std::vector<int> Refresh_Time;     ///< free ones, as hour times 100 plus minute
    std::vector<TextId> Open_Talk;
    std::vector<TextId> Touch_Talk;
    std::vector<TextId> Idle_Talk;
    COLUMNS(Shop_CurrencyRow, Shop_ID, Currency, Refresh_Currency, Refresh_Consume, Refresh_Time,
            Open_Talk, Touch_Talk, Idle_Talk)
};

}  // namespace game
