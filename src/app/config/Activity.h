#pragma once

#include <vector>

#include "app/config/Values.h"

/// The festivities that the server runs, what they ask and what they give. The server draws from
/// these tables; the screens show what it sends.
namespace game {

/// A picture in the window of featured activities.
struct ActivityBanner {
    int picture = 0;
    int64_t shown = 0;  ///< an item or a character
    int target = 0;     ///< where a tap leads
    PARTS(ActivityBanner, picture, shown, target)
};

/// Percent of the usual price of one kind of summon.
struct SummonDiscount {
    enum Kind { TEN_PETS = 1, TEN_EQUIPS, TEN_CARDS, ONE_PET, ONE_EQUIP, ONE_CARD };
    Kind kind = TEN_PETS;
    int percent = 100;
    PARTS(SummonDiscount, kind, percent)
};

/// What only some kinds of activities need to know.
struct ActivitySettings {
    std::vector<int> doubled;  ///< kinds of loot that count twice
    std::vector<SummonDiscount> discounts;
    std::vector<int64_t> shown;  ///< characters or items
    int times = 0;               ///< exchanges, fights or multiplied recharges
    int multiplier = 0;          ///< of recharges
    FIELDS(ActivitySettings, doubled, discounts, shown, times, multiplier)
};

/// One festivity and when it runs, in days of the server's life, the first being 1.
struct ActivityRow {
    static constexpr const char* TABLE = "Activity";
    int64_t Activity_ID = 0;
    int Activity_Start = 1;
    int LastTime = 0;  ///< days; 0: for ever
    int Again = 0;     ///< comes back after so many days; 0: never
    std::vector<ActivityBanner> pic;
    ActivitySettings Settings;
    COLUMNS(ActivityRow, Activity_ID, Activity_Start, LastTime, Again, pic, Settings)
};

/// A goal of the table Format, and what it earns.
struct Activity_GoalRow {
    static constexpr const char* TABLE = "Activity_Goal";
    int Index = 0;
    int64_t Activity_ID = 0;
    int TaskType = 0;
    std::vector<int64_t> Para;
    std::vector<ItemCount> Reward;
    COLUMNS(Activity_GoalRow, Index, Activity_ID, TaskType, Para, Reward)
};

/// What a number earns that only grows: diamonds recharged, points, damage, days or minutes.
struct Activity_StepRow {
    static constexpr const char* TABLE = "Activity_Step";
    int Index = 0;
    int64_t Activity_ID = 0;
    int64_t Need = 0;
    int Vip = 0;  ///< the VIP level that earns it twice; 0: none
    std::vector<ItemCount> Reward;
    COLUMNS(Activity_StepRow, Index, Activity_ID, Need, Vip, Reward)
};

/// Something that an activity sells, for items or for real money.
struct Activity_OfferRow {
    static constexpr const char* TABLE = "Activity_Offer";
    int Index = 0;
    int64_t Activity_ID = 0;
    TextId Name;
    std::vector<ItemCount> Goods;
    std::vector<ItemCount> Price;
    int64_t Recharge_ID = 0;  ///< the product that pays for it, in place of a price
    int Times = 0;            ///< purchases of each player; 0: any number
    int Vip = 0;              ///< the VIP level that may buy it
    int Vip_Exp = 0;          ///< VIP points on top
    COLUMNS(Activity_OfferRow, Index, Activity_ID, Name, Goods, Price, Recharge_ID, Times, Vip,
            Vip_Exp)
};

/// What the three shops of the summons sell for what summons leave over.
struct Jifen_ShopRow {
    static constexpr const char* TABLE = "Jifen_Shop";
    enum Shop { PETS = 1, EQUIPMENT, CARDS };
    int Index = 0;
    int Shop_ID = 0;
    int64_t Item = 0;
    int Number = 0;
    int Price = 0;
    int Buy_Limit = 0;
    COLUMNS(Jifen_ShopRow, Index, Shop_ID, Item, Number, Price, Buy_Limit)
};

}  // namespace game
