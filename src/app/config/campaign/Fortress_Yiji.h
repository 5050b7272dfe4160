#pragma once

#include <vector>

#include "app/config/campaign/Fortress.h"

namespace game {

/// How far a player has come with a ruin: its `is_enter`.
enum RuinStep : int { RUIN_NEW, RUIN_ANNOUNCED, RUIN_ENTERED };

/// A ruin: four stages beside the road, with a few passes a day and one chest.
struct Fortress_YijiRow {
    static constexpr const char* TABLE = "Fortress_Yiji";
    int64_t ID = 0;
    TextId NAME;
    TextId Describe;
    int Type = 0;  // its look on the map, 1 to 3
    std::vector<int64_t> STAGE_LIST;
    StarChest PHASE_REWARD;
    int64_t Open_Condition = 0;  // the achievement whose conditions open it
    int64_t Open_Talk = 0;       // announces it
    int64_t Open_Tip = 0;        // for the designers
    COLUMNS(Fortress_YijiRow, ID, NAME, Describe, Type, STAGE_LIST, PHASE_REWARD, Open_Condition,
            Open_Talk, Open_Tip)
};

}  // namespace game
