#pragma once

#include <string>
#include <vector>

#include "app/config/Values.h"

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
    template <class Columns>
    static void columns(Columns& c) {
        c("ID", &Difficult_towerRow::ID)("CN_NAME", &Difficult_towerRow::CN_NAME)(
            "Condition", &Difficult_towerRow::Condition)("Floor", &Difficult_towerRow::Floor)(
            "Pet_Lv", &Difficult_towerRow::Pet_Lv)("Drop", &Difficult_towerRow::Drop);
    }
};

}  // namespace game
