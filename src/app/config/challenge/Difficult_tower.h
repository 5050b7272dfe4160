#pragma once

#include <string>
#include <vector>

#include "app/config/table/Values.h"

namespace game {

/// One of the eight difficulties of the tower.
struct Difficult_towerRow {
    static constexpr const char* TABLE = "Difficult_tower";
    int64_t ID = 0;  // 590000000 + difficulty
    std::string CN_NAME;
    int Condition = 0;          // leader level
    std::string Floor;          // "10F"
    int Pet_Lv = 0;             // lowest level of a fighter
    std::vector<int64_t> Drop;  // shown items
    COLUMNS(Difficult_towerRow, ID, CN_NAME, Condition, Floor, Pet_Lv, Drop)
};

}  // namespace game
