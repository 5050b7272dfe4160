#pragma once

#include <string>
#include <vector>

#include "app/config/goods/Weighted.h"
#include "app/config/table/Values.h"

/// The mystery shop, which the server opens for one player at a time.
namespace game {

/// One offer: rewards for sums of recharges while it lasts.
struct Spshop_GoodRow {
    static constexpr const char* TABLE = "Spshop_Good";
    enum Kind { THREE_TIERS = 1, ONE_TIER };
    int ID = 0;
    Kind Type = ONE_TIER;
    std::vector<int> Limit;                      ///< by tier
    std::vector<std::vector<ItemCount>> Reward;  ///< by tier
    int Cooldown = 0;                            ///< hours until the next offer
    int Last = 0;                                ///< hours
    int Refresh = 0;                             ///< unused
    int Sort = 0;
    COLUMNS(Spshop_GoodRow, ID, Type, Limit, Reward, Cooldown, Last, Refresh, Sort)
};

/// The sum of some of a player's figures lies in a range. Each has a letter: "d" the VIP level,
/// "e" the leader's level, "f" the diamonds held, "g" and "h" those recharged this week and last.
struct ShopCondition {
    std::string figures;
    Range range;
};

/// Who is made which offers.
struct Spshop_RuleRow {
    static constexpr const char* TABLE = "Spshop_Rule";
    int ID = 0;
    int Type = 0;  ///< 10 by VIP level, 20 for who is short of diamonds, 30 by recent recharges
    std::vector<ShopCondition> Rule;  ///< all have to hold
    std::vector<Weighted> Good;       ///< Spshop_Good; the weights add up to 100
    COLUMNS(Spshop_RuleRow, ID, Type, Rule, Good)
};

}  // namespace game
