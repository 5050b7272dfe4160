#pragma once

#include <vector>

#include "app/config/goods/Weighted.h"
#include "app/config/table/Values.h"

namespace game {

/// The cats behind the gates of Eden.
enum class CatType { COIN = 1, EXP = 2, RUN = 3, DIAMOND = 4, FRAGMENT = 100 };

/// A gate of Eden: one cat at one difficulty.
struct EdenRow {
    static constexpr const char* TABLE = "Eden";
    int ID = 0;
    int64_t Eden_ID = 0;  // 640, two digits of the cat, four of the difficulty
    CatType Type = CatType::COIN;
    int64_t Stage_ID = 0;
    TextId String;         // a tip before the fight
    std::vector<int> Day;  // weekdays, Monday is 1
    int Times = 2;         // fights a day
    COLUMNS(EdenRow, ID, Eden_ID, Type, Stage_ID, String, Day, Times)
};

/// The stages from which the server deals one place of the cat lab.
struct CatLabRow {
    static constexpr const char* TABLE = "CatLab";
    int ID = 0;
    std::vector<Weighted> Stage_ID;  // Stage_Catlab
    COLUMNS(CatLabRow, ID, Stage_ID)
};

}  // namespace game
