#pragma once

#include <vector>

#include "app/config/table/Values.h"

namespace game {

/// An area of the guild's own campaign.
struct Fortress_ghRow {
    static constexpr const char* TABLE = "Fortress_gh";
    int64_t ID = 0;
    TextId NAME_ID;
    TextId Down_String;
    std::vector<int64_t> STAGE_LIST;
    int64_t FRONT_FORTRESS_ID = 0;
    int64_t FOLLOW_FORTRESS_ID = 0;
    // As in the areas of the campaign; guilds make no use of them.
    int ChooseBg_Type = 0;
    int ENTER_LEVEL = 1;
    int Map = 0;
    int PHASE_REWARD = 0;
    COLUMNS(Fortress_ghRow, ID, NAME_ID, Down_String, STAGE_LIST, FRONT_FORTRESS_ID,
            FOLLOW_FORTRESS_ID, ChooseBg_Type, ENTER_LEVEL, Map, PHASE_REWARD)
};

}  // namespace game
