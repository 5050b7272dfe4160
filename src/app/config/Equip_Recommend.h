#pragma once

#include "app/config/Values.h"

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

    template <class Columns>
    static void columns(Columns& c) {
        using R = Equip_RecommendRow;
        c("ID", &R::ID);
        c("Stage_ID", &R::Stage_ID);
        c("Seat1", &R::Seat1);
        c("Seat2", &R::Seat2);
        c("Seat3", &R::Seat3);
        c("Seat4", &R::Seat4);
        c("Seat6", &R::Seat6);
        c("Seat7", &R::Seat7);
        c("Seat8", &R::Seat8);
        c("Weapon1", &R::Weapon1);
        c("Weapon2", &R::Weapon2);
        c("Weapon3", &R::Weapon3);
        c("Weapon4", &R::Weapon4);
        c("Weapon5", &R::Weapon5);
    }
};

}  // namespace game
