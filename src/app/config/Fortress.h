#pragma once

#include <vector>

#include "app/config/Values.h"

namespace game {

/// A chest that opens once enough stars have been won.
struct StarChest {
    int star = 0;
    std::vector<ItemCount> reward;
    template <class Fields>
    static void fields(Fields& f) {
        f("star", &StarChest::star)("reward", &StarChest::reward);
    }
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
    std::vector<int64_t> Yiji;  // ruins, Fortress_Yiji
    int ENTER_LEVEL = 0;        // of the leader
    int Map = 0;                // the layout of the area
    int ChooseBg_Type = 0;      // its background
    template <class Columns>
    static void columns(Columns& c) {
        c("ID", &FortressRow::ID)("Chapter", &FortressRow::Chapter)(
            "Chapter_Name", &FortressRow::Chapter_Name)("NAME_ID", &FortressRow::NAME_ID)(
            "STAGE_LIST", &FortressRow::STAGE_LIST)("PHASE_REWARD", &FortressRow::PHASE_REWARD)(
            "Yiji", &FortressRow::Yiji)("ENTER_LEVEL", &FortressRow::ENTER_LEVEL)(
            "Map", &FortressRow::Map)("ChooseBg_Type", &FortressRow::ChooseBg_Type);
    }
};

}  // namespace game
