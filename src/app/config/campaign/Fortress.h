#pragma once

#include <vector>

#include "app/config/table/Values.h"

namespace game {

/// A chest that opens once enough stars have been won.
struct StarChest {
    int star = 0;
    std::vector<ItemCount> reward;
    FIELDS(StarChest, star, reward)
};

/// One area of the campaign map: a chain of stages, its star chests and at most one ruin. Areas
/// stand in the order of play, and their ids grow with it.
struct FortressRow {
    static constexpr const char* TABLE = "Fortress";
    int64_t ID = 0;
    int Chapter = 0;
    TextId Chapter_Name;
    TextId NAME_ID;
    std::vector<int64_t> STAGE_LIST;
    std::vector<StarChest> PHASE_REWARD;
    std::vector<int64_t> Yiji;                              // ruins, Fortress_Yiji
    int ENTER_LEVEL = 0;                                    // of the leader
    int Map = 0;                                            // the layout of the area
    int ChooseBg_Type = 0;                                  // its background
    int64_t FRONT_FORTRESS_ID = 0, FOLLOW_FORTRESS_ID = 0;  // within its chapter
    int64_t Camp_ID = 0;                                    // its chapter's first campsite
    COLUMNS(FortressRow, ID, Chapter, Chapter_Name, NAME_ID, STAGE_LIST, PHASE_REWARD, Yiji,
            ENTER_LEVEL, Map, ChooseBg_Type, FRONT_FORTRESS_ID, FOLLOW_FORTRESS_ID, Camp_ID)
};

}  // namespace game
