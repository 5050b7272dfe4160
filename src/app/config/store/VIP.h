#pragma once

#include <vector>

#include "app/config/table/Values.h"

namespace game {

/// A VIP level: the scores that earn its rewards, and what it allows.
struct VIPRow {
    static constexpr const char* TABLE = "VIP";
    int VIPLV = 0;
    TextId Name;
    std::vector<int> RECHARGE;  ///< rising scores; the first one reaches the level
    std::vector<TextId> Right;
    int STA_TIMES = 0;                  ///< stamina purchases a day
    int BUYCOIN_TIMES = 0;              ///< coin purchases a day
    int BUYCOIN_FACTOR = 0;             ///< percent of the usual coins
    int YIJI_TIMES = 0;                 ///< ruin resets a day
    int BUYCOIN_CRIT = 0;               ///< unused: percent of the usual chance of a lucky purchase
    bool BATTLESP = false;              ///< unused: double speed in battles
    bool WIPE_TEN = false;              ///< unused: ten sweeps at once
    std::vector<ItemCount> REWARDLIST;  ///< for reaching it; screens offer those of VIP_reward
    COLUMNS(VIPRow, VIPLV, Name, RECHARGE, Right, STA_TIMES, BUYCOIN_TIMES, BUYCOIN_FACTOR,
            YIJI_TIMES, BUYCOIN_CRIT, BATTLESP, WIPE_TEN, REWARDLIST)
};

/// What a VIP score earns, once.
struct VIP_rewardRow {
    static constexpr const char* TABLE = "VIP_reward";
    int ID = 0;
    int RECHARGE = 0;
    std::vector<ItemCount> REWARDLIST;
    COLUMNS(VIP_rewardRow, ID, RECHARGE, REWARDLIST)
};

/// A free gift for each VIP level.
struct VIP_GIFTRow {
    static constexpr const char* TABLE = "VIP_GIFT";
    int Grid_ID = 0;
    int VIP_Limit = 0;
    ItemCount Good_Item;
    int Price = 0;
    COLUMNS(VIP_GIFTRow, Grid_ID, VIP_Limit, Good_Item, Price)
};

/// The same goods once more, for diamonds.
struct VIP_ShopRow : VIP_GIFTRow {
    static constexpr const char* TABLE = "VIP_Shop";
    int Buy_Limit = 0;
    COLUMNS(VIP_ShopRow, Grid_ID, VIP_Limit, Good_Item, Price, Buy_Limit)
};

}  // namespace game
