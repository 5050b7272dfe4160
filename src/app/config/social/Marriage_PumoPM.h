#pragma once

#include <vector>

#include "app/config/table/Values.h"

namespace game {

/// What a rank in the fight against the wedding boss earns.
struct Marriage_PumoPMRow {
    static constexpr const char* TABLE = "Marriage_PumoPM";
    int ID = 0;
    Range PaiMing;
    std::vector<ItemCount> Reward;
    int64_t StageID = 0;
    COLUMNS(Marriage_PumoPMRow, ID, PaiMing, Reward, StageID)
};

/// One rung of the damage ladder of the wedding boss, which the server keeps.
struct Marriage_PumoRow {
    static constexpr const char* TABLE = "Marriage_Pumo";
    int ID = 0;
    int64_t DAMAGE = 0;
    int Difficult = 0;
    std::vector<ItemCount> Stage1;
    COLUMNS(Marriage_PumoRow, ID, DAMAGE, Difficult, Stage1)
};

}  // namespace game
