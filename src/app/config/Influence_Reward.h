#pragma once

#include <vector>

#include "app/config/Values.h"

namespace game {

/// What a member earns for the ore that they gave.
struct Influence_RewardRow {
    static constexpr const char* TABLE = "Influence_Reward";
    int ID = 0;
    int64_t Donate = 0;  // the upper end of the band
    std::vector<ItemCount> Reward;
    template <class Columns>
    static void columns(Columns& c) {
        c("ID", &Influence_RewardRow::ID)("Donate", &Influence_RewardRow::Donate)(
            "Reward", &Influence_RewardRow::Reward);
    }
};

}  // namespace game
