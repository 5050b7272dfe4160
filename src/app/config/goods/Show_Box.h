#pragma once

#include <vector>

#include "app/config/table/Values.h"

namespace game {

/// What a box holds for leaders from one level to another.
struct BoxBand {
    int lowest = 0;
    int highest = 0;
    std::vector<int64_t> items;
    PARTS(BoxBand, lowest, highest, items)
    bool holds(int level) const { return level >= lowest && level <= highest; }
};

/// A box whose contents follow the leader's level.
struct Show_BoxRow {
    static constexpr const char* TABLE = "Show_Box";

    int64_t Item_ID = 0;
    std::vector<BoxBand> Show_List;  ///< what it may give
    std::vector<BoxBand> Open_List;  ///< the sets to choose from; empty without a choice

    COLUMNS(Show_BoxRow, Item_ID, Show_List, Open_List)
};

}  // namespace game
