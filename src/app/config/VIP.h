#pragma once

#include <vector>

#include "app/config/Values.h"

namespace game {

/// A VIP level: the scores that earn its rewards, and what it allows.
struct VIPRow {
    static constexpr const char* TABLE = "VIP";
    int VIPLV = 0;
    TextId Name;
    std::vector<int> RECHARGE;  ///< rising scores; the first one reaches the level
    std::vector<TextId> Right;
    int STA_TIMES = 0;       ///< stamina purchases a day
    int BUYCOIN_TIMES = 0;   ///< coin purchases a day
    int BUYCOIN_FACTOR = 0;  ///< percent of the usual coins
    int YIJI_TIMES = 0;      ///< ruin resets a day
    COLUMNS(VIPRow, VIPLV, Name, RECHARGE, Right, STA_TIMES, BUYCOIN_TIMES, BUYCOIN_FACTOR,
            YIJI_TIMES)
};

/// What a VIP score earns, once.
struct VIP_rewardRow {
    static constexpr const char* TABLE = "VIP_reward";
    int ID = 0;
    int RECHARGE = 0;
    std::vector<ItemCount> REWARDLIST;
    COLUMNS(VIP_rewardRow, ID, RECHARGE, REWARDLIST)
};

}  // namespace game
