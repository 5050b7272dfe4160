#pragma once

#include <vector>

#include "app/config/table/Values.h"

namespace game {

/// A field mine or world mine that players fight over.
struct Influence_MineRow {
    static constexpr const char* TABLE = "Influence_Mine";
    int64_t Mine_ID = 0;
    int64_t Stage_ID = 0;  // Stage_Influence
    int Influence_lv = 0;  // faction level
    int Type = 0;          // 1 a world mine, 2 a field mine
    int Time = 0;          // hours until it runs out; 0: never
    std::vector<ItemCount> Box;
    COLUMNS(Influence_MineRow, Mine_ID, Stage_ID, Influence_lv, Type, Time, Box)
};

}  // namespace game
