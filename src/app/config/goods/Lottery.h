#pragma once

#include <vector>

#include "app/config/goods/Weighted.h"
#include "app/config/table/Values.h"

/// What stages, chests and summons can yield. Only the server draws: see DropRules.h.
namespace game {

/// One kind of thing, and how likely each amount of it is.
struct DropRow {
    static constexpr const char* TABLE = "Drop";
    int64_t DROP_BOX_ID = 0;
    int64_t DROP_ITEM = 0;
    int64_t Num = 0;                    ///< pieces in a portion; 0 counts as 1
    std::vector<int> DROP_PROBABILITY;  ///< percent for one portion, for two …
    COLUMNS(DropRow, DROP_BOX_ID, DROP_ITEM, Num, DROP_PROBABILITY)
};

/// Characters and boxes of the table Drop, of which a draw gives one.
struct Lottery_PoolRow {
    static constexpr const char* TABLE = "Lottery_Pool";
    int64_t BOX_ID = 0;
    int Min_Bonus = 0;  ///< unused
    std::vector<Weighted> BOX_SORT;
    COLUMNS(Lottery_PoolRow, BOX_ID, Min_Bonus, BOX_SORT)
};

/// Draws from one pool or several.
struct LotteryRow {
    static constexpr const char* TABLE = "Lottery";
    /// What the numbers of its list are.
    enum Kind { ONE_OF = 1, EACH_OF = 2, IN_TURN = 3 };
    int64_t POOL_ID = 0;
    Kind LOTTERY_TYPE = ONE_OF;
    int VERSION = 2;  ///< unused
    /// Pool, draws and percent, again and again: the percents choose ONE_OF the pools, or are the
    /// chance for EACH_OF them. IN_TURN: a pool, and the n-th try of a player that draws from it.
    std::vector<int64_t> LOTTERY_LIST;
    COLUMNS(LotteryRow, POOL_ID, LOTTERY_TYPE, VERSION, LOTTERY_LIST)
};

/// The pool that the summons feature for a time.
struct HotPointRow {
    static constexpr const char* TABLE = "HotPoint";
    int Index = 0;
    int64_t Start_Time = 0;  ///< yyyymmddhh
    int64_t End_Time = 0;
    int64_t Hot_Pool = 0;  ///< Lottery_Pool
    int64_t Show_Hero = 0;
    COLUMNS(HotPointRow, Index, Start_Time, End_Time, Hot_Pool, Show_Hero)
};

/// A box whose contents are certain.
struct OpenboxRow {
    static constexpr const char* TABLE = "Openbox";
    int ID = 0;
    std::vector<ItemCount> Item;
    COLUMNS(OpenboxRow, ID, Item)
};

}  // namespace game
