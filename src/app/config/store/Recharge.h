#pragma once

#include <optional>
#include <string>

#include "app/config/table/Values.h"

namespace game {

/// The system of a phone, which decides the store that it buys from.
enum class StoreSystem { ANDROID = 1, IOS = 2 };

/// Something to buy with real money: diamonds, or a card that pays them out day by day.
struct RechargeRow {
    static constexpr const char* TABLE = "Recharge_THA";
    enum Card { NO_CARD = 0, MONTH = 1, YEAR = 2 };
    int64_t RechargeID = 0;
    double Amount = 0;        ///< the price
    int Scale = 0;            ///< diamonds for each unit of it
    std::optional<int> Gold;  ///< diamonds, in place of the price times Scale
    int Gift_Gold = 0;        ///< diamonds on top
    Card Yue = NO_CARD;
    int Type = 0;     ///< above 0: only activities offer it
    int Android = 0;  ///< the one StoreSystem that sells it, or 0
    MaybeText And_Product;
    MaybeText IOS_Product;
    MaybeText And_Third;  ///< a further code that some payments need
    MaybeText IOS_Third;
    int Limit = 0;      ///< purchases, after which NextRe takes its place; 0: any number
    int64_t PreRe = 0;  ///< 0: the first of its chain
    int64_t NextRe = 0;
    TextId Product_Name;
    TextId Recharge_Title;
    TextId Recharge_Dsc;  ///< unused
    TextId Title;         ///< a label; 0: none
    int Icon = 0;
    COLUMNS(RechargeRow, RechargeID, Amount, Scale, Gold, Gift_Gold, Yue, Type, Android,
            And_Product, IOS_Product, And_Third, IOS_Third, Limit, PreRe, NextRe, Product_Name,
            Recharge_Title, Recharge_Dsc, Title, Icon)
};

}  // namespace game
