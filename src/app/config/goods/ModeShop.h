#pragma once

#include <vector>

#include "app/config/table/Values.h"

/// What the shops of the modes offer. The server draws from these tables; the screens show what it
/// sends.
namespace game {

/// One thing that may lie on a shelf of a shop, for leaders of some levels.
struct ModeShopRow {
    int Index = 0;
    int64_t Item = 0;
    int Number = 0;
    int Position = 0;  // the shelf
    int Price = 0;     // in the shop's own currency
    Range Level;
};

struct Tower_ShopRow : ModeShopRow {
    static constexpr const char* TABLE = "Tower_Shop";
    COLUMNS(Tower_ShopRow, Index, Item, Number, Position, Price, Level)
};

struct PVP_ShopRow : ModeShopRow {
    static constexpr const char* TABLE = "PVP_Shop";
    COLUMNS(PVP_ShopRow, Index, Item, Number, Position, Price, Level)
};

struct Guild_ShopRow : ModeShopRow {
    static constexpr const char* TABLE = "Guild_Shop";
    COLUMNS(Guild_ShopRow, Index, Item, Number, Position, Price, Level)
};

struct Marriage_ShopRow : ModeShopRow {
    static constexpr const char* TABLE = "Marriage_Shop";
    COLUMNS(Marriage_ShopRow, Index, Item, Number, Position, Price, Level)
};

/// City defence.
struct zd_shopRow : ModeShopRow {
    static constexpr const char* TABLE = "zd_shop";
    COLUMNS(zd_shopRow, Index, Item, Number, Position, Price, Level)
};

/// The hunting lodge has everything at all times, and takes its two currencies together.
struct Leyuan_ShopRow {
    static constexpr const char* TABLE = "Leyuan_Shop";
    int Index = 0;
    int64_t Item = 0;
    int Number = 0;
    std::vector<ItemCount> Price;
    COLUMNS(Leyuan_ShopRow, Index, Item, Number, Price)
};

/// A chest between two floors of the tower, which opens again and again for ever more diamonds.
struct Tower_DropRow {
    static constexpr const char* TABLE = "Tower_Drop";
    int64_t Tower_DROP_ID = 0;  ///< 720, two digits of the difficulty, four of the chest
    std::vector<int> Times;     // openings after which the next price holds
    std::vector<int> Cost;      // diamonds
    /// For each price: the lotteries that an opening draws.
    std::vector<std::vector<int64_t>> LOTTERY_ID;
    COLUMNS(Tower_DropRow, Tower_DROP_ID, Times, Cost, LOTTERY_ID)
};

}  // namespace game
