#pragma once

#include <vector>

#include "app/config/table/Values.h"

namespace game {

/// What a rank in the territory war earns, by the level of the guild whose land it was.
struct ghpvp_rewardRow {
    static constexpr const char* TABLE = "ghpvp_reward";
    int ID = 0;
    Range Type;   // guild levels
    Range r_pai;  // ranks
    std::vector<ItemCount> reward_list_win;
    std::vector<ItemCount> reward_list_lost;
    COLUMNS(ghpvp_rewardRow, ID, Type, r_pai, reward_list_win, reward_list_lost)
};

}  // namespace game
