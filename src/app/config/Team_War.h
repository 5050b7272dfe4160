#pragma once

#include <vector>

#include "app/config/Values.h"

namespace game {

/// A boss that three players fight together.
struct Team_WarRow {
    static constexpr const char* TABLE = "Team_War";
    int ID = 0;
    int Level = 0;  // of the leader
    int64_t Stage_ID = 0;
    TextId String_Up;
    TextId String_Down;
    std::vector<ItemCount> win_lost;  // the score for a win, then for a loss
    COLUMNS(Team_WarRow, ID, Level, Stage_ID, String_Up, String_Down, win_lost)
};

}  // namespace game
