#pragma once

#include <vector>

#include "app/config/table/Values.h"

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
    int Type = 1;
    COLUMNS(Activity_ChuiDuiRow, ID, props, Type)
};

/// How many of them a player can get in one activity.
struct Activity_ChuiExchangeRow {
    static constexpr const char* TABLE = "Activity_ChuiExchange";
    int64_t Activity_ID = 0;
    int Time = 0;
    int Type = 1;
    COLUMNS(Activity_ChuiExchangeRow, Activity_ID, Time, Type)
};

/// The currencies of one exchange shop.
struct Activity_DuiPoolRow {
    static constexpr const char* TABLE = "Activity_DuiPool";
    int64_t Activity_ID = 0;
    int64_t Stam_6 = 0;   ///< the lottery that a stage for 6 stamina draws meanwhile
    int64_t Stam_12 = 0;  ///< and one for 12
    std::vector<int64_t> Show_Item;
    COLUMNS(Activity_DuiPoolRow, Activity_ID, Stam_6, Stam_12, Show_Item)
};

/// Something that an exchange shop sells.
struct Activity_DuiShopRow {
    static constexpr const char* TABLE = "Activity_DuiShop";
    int Index = 0;
    int64_t Activity_ID = 0;
    ItemCount Goods;
    std::vector<ItemCount> Price;  ///< all of it is paid
    int Times = 0;                 ///< purchases of each player
    COLUMNS(Activity_DuiShopRow, Index, Activity_ID, Goods, Price, Times)
};

/// How often a player can exchange equipment in one activity: see Equip_Exchange.
struct Activity_EquipExchangeRow {
    static constexpr const char* TABLE = "Activity_EquipExchange";
    int64_t ID = 0;
    int TIME = 0;
    COLUMNS(Activity_EquipExchangeRow, ID, TIME)
};

/// The same for cards.
struct Activity_CardExchangeRow {
    static constexpr const char* TABLE = "Activity_CardExchange";
    int64_t Activity_ID = 0;
    int Time = 0;
    COLUMNS(Activity_CardExchangeRow, Activity_ID, Time)
};

}  // namespace game
