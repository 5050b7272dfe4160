#pragma once

#include <vector>

#include "app/config/Values.h"

namespace game {

/// The daily reward of a band of ladder ranks, shown on the help screen.
struct PVP_RewardRow {
    static constexpr const char* TABLE = "PVP_Reward";
    int ID = 0;
    Range RANK;
    std::vector<ItemCount> ITEM;
    template <class Columns>
    static void columns(Columns& c) {
        c("ID", &PVP_RewardRow::ID)("RANK", &PVP_RewardRow::RANK)("ITEM", &PVP_RewardRow::ITEM);
    }
};

}  // namespace game
