#pragma once

#include <vector>

#include "app/config/Values.h"

namespace game {

/// What a rank in the fight against the wedding boss earns.
struct Marriage_PumoPMRow {
    static constexpr const char* TABLE = "Marriage_PumoPM";
    int ID = 0;
    Range PaiMing;
    std::vector<ItemCount> Reward;
    COLUMNS(Marriage_PumoPMRow, ID, PaiMing, Reward)
};

}  // namespace game
