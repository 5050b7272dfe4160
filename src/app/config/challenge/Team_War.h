#pragma once

#include <vector>

#include "app/config/table/Values.h"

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
    int Difficult = 0;
    int64_t Reward = 0;  // the lottery of a win
    int64_t Reward_Lose = 0;
    std::vector<int64_t> Reward_h;  // the same two, for whoever helps after the day's last reward
    std::vector<ItemCount> cent;    // for the most damage
    COLUMNS(Team_WarRow, ID, Level, Stage_ID, String_Up, String_Down, win_lost, Difficult, Reward,
            Reward_Lose, Reward_h, cent)
};

}  // namespace game
