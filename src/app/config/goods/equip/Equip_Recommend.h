#pragma once

#include "app/config/table/Values.h"

namespace game {

/// The pieces to look for from a campaign stage on; 0 where a row has no advice.
struct Equip_RecommendRow {
    static constexpr const char* TABLE = "Equip_Recommend";

    int64_t ID = 0;
    int64_t Stage_ID = 0;
    int64_t Seat1 = 0;
    int64_t Seat2 = 0;
    int64_t Seat3 = 0;
    int64_t Seat4 = 0;
    int64_t Seat6 = 0;
    int64_t Seat7 = 0;
    int64_t Seat8 = 0;
    int64_t Weapon1 = 0;  ///< for the job
    int64_t Weapon2 = 0;
    int64_t Weapon3 = 0;
    int64_t Weapon4 = 0;
    int64_t Weapon5 = 0;

    COLUMNS(Equip_RecommendRow, ID, Stage_ID, Seat1, Seat2, Seat3, Seat4, Seat6, Seat7, Seat8,
            Weapon1, Weapon2, Weapon3, Weapon4, Weapon5)
};

}  // namespace game
