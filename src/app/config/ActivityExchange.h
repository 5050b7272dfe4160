#pragma once

#include <vector>

#include "app/config/Values.h"

/// The activities that exchange things for better ones.
namespace game {

/// What a card costs in the card exchange.
struct Activity_CardDuiRow {
    static constexpr const char* TABLE = "Activity_CardDui";
    int64_t CardID = 0;
    std::vector<ItemCount> props;
    COLUMNS(Activity_CardDuiRow, CardID, props)
};

/// What an item costs in the limited exchange.
struct Activity_ChuiDuiRow {
    static constexpr const char* TABLE = "Activity_ChuiDui";
    static constexpr int64_t ITEM = 164010032;  ///< the one that is always offered
    int64_t ID = 0;
    std::vector<ItemCount> props;
    COLUMNS(Activity_ChuiDuiRow, ID, props)
};

/// How many of them a player can get in one activity.
struct Activity_ChuiExchangeRow {
    static constexpr const char* TABLE = "Activity_ChuiExchange";
    int64_t Activity_ID = 0;
    int Time = 0;
    COLUMNS(Activity_ChuiExchangeRow, Activity_ID, Time)
};

}  // namespace game
