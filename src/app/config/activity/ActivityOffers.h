#pragma once

#include <vector>

#include "app/config/table/Values.h"

/// The activities that sell something, or make it cheaper. The server sends their rows; the screens
/// show what it sends.
namespace game {

/// The products that count for an activity.
struct Activity_RechargeRow {
    static constexpr const char* TABLE = "Activity_Recharge";
    int64_t Activity_ID = 0;
    int Limit_Time = 0;  ///< unused
    int Limit_Type = 0;  ///< unused
    std::vector<int64_t> RechargeID;
    COLUMNS(Activity_RechargeRow, Activity_ID, Limit_Time, Limit_Type, RechargeID)
};

/// Some products give several times their diamonds, for a number of purchases of all together.
struct Activity_MultChargeRow {
    static constexpr const char* TABLE = "Activity_MultCharge";
    int64_t Activity_ID = 0;
    int Mult = 0;
    int Times = 0;
    std::vector<int64_t> Product_ID;
    COLUMNS(Activity_MultChargeRow, Activity_ID, Mult, Times, Product_ID)
};

/// The same, for a number of purchases of each.
struct Activity_AllMultRechargeRow : Activity_MultChargeRow {
    static constexpr const char* TABLE = "Activity_AllMultRecharge";
};

/// A pack that players of a VIP level can buy for diamonds.
struct Activity_VipGiftRow {
    static constexpr const char* TABLE = "Activity_VipGift";
    int Index = 0;
    int64_t Activity_ID = 0;
    int VIP_Level = 0;
    int Times = 0;       ///< purchases of each player
    int Show_Price = 0;  ///< shown as the former price
    int Real_Price = 0;
    std::vector<ItemCount> Reward;
    COLUMNS(Activity_VipGiftRow, Index, Activity_ID, VIP_Level, Times, Show_Price, Real_Price,
            Reward)
};

/// What one cash shop has on its shelves.
struct Activity_CashshopRow {
    static constexpr const char* TABLE = "Activity_Cashshop";
    int64_t Activity_ID = 0;
    std::vector<int> Content;  ///< Cash_Shop
    COLUMNS(Activity_CashshopRow, Activity_ID, Content)
};

/// A gift box for real money.
struct Cash_ShopRow {
    static constexpr const char* TABLE = "Cash_Shop";
    int ID = 0;
    int Sort = 0;  ///< lowest first
    TextId Name;
    int Price = 0;
    int64_t Recharge_ID = 0;  ///< the product that pays for it
    int Buy_Limit = 0;        ///< 0: any number
    int Icon = 0;
    int Mark = 0;  ///< a badge; 0: none
    int Vip = 0;   ///< the VIP level that sees it
    int Vip_Exp = 0;
    std::vector<ItemCount> Reward;
    COLUMNS(Cash_ShopRow, ID, Sort, Name, Price, Recharge_ID, Buy_Limit, Icon, Mark, Vip, Vip_Exp,
            Reward)
};

/// One sale of mystery boxes, and the pet that it advertises.
struct Activity_STRow {
    static constexpr const char* TABLE = "Activity_ST";
    int64_t Activity_ID = 0;
    int Index = 0;  ///< 0 in the latest rows
    int64_t Cid = 0;
    int Picture = 0;
    int summonType = 0;  ///< Type of the Summon row that lists what the boxes hold
    COLUMNS(Activity_STRow, Activity_ID, Index, Cid, Picture, summonType)
};

/// Mystery boxes: each is one draw of a lottery.
struct MysteryBoxes {
    int64_t lottery = 0;
    int count = 0;
    PARTS(MysteryBoxes, lottery, count)
};

/// A bundle of mystery boxes for real money.
struct Secret_TreasuryRow {
    static constexpr const char* TABLE = "Secret_Treasury";
    int ID = 0;
    int64_t Activity_ID = 0;
    int Sort = 0;
    TextId Name;
    int Number = 0;  ///< of boxes
    int Price = 0;   ///< in hundredths
    int64_t Recharge_ID = 0;
    int Vip_Exp = 0;
    int Icon = 0;
    MysteryBoxes Reward;
    COLUMNS(Secret_TreasuryRow, ID, Activity_ID, Sort, Name, Number, Price, Recharge_ID, Vip_Exp,
            Icon, Reward)
};

/// What counts twice for a time.
struct Activity_DoubleRow {
    static constexpr const char* TABLE = "Activity_Double";
    /// Those below are the cat gates, by their CatType.
    enum Doubled { STAGES = 4, RUINS, GROUP_BATTLES, MONTH_CARD, YEAR_CARD };

    int64_t Activity_ID = 0;
    std::vector<int> Type;
    COLUMNS(Activity_DoubleRow, Activity_ID, Type)
};

/// Percent of the usual price of one kind of summon.
struct SummonDiscount {
    enum Kind { TEN_PETS = 1, TEN_EQUIPS, TEN_CARDS, ONE_PET, ONE_EQUIP, ONE_CARD };
    Kind kind = TEN_PETS;
    int percent = 100;
    PARTS(SummonDiscount, kind, percent)
};

/// The summons that are cheaper for a time.
struct Activity_DiscountRow {
    static constexpr const char* TABLE = "Activity_Discount";
    int64_t Activity_ID = 0;
    std::vector<SummonDiscount> Discount;
    COLUMNS(Activity_DiscountRow, Activity_ID, Discount)
};

}  // namespace game
