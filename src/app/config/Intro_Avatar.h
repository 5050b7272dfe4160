#pragma once

#include "app/config/Values.h"

namespace game {

/// What the figures wear on the screen where the leader chooses a job, 0 for nothing.
struct Intro_AvatarRow {
    static constexpr const char* TABLE = "Intro_Avatar";

    int64_t C_ID = 0;
    int64_t Head = 0;
    int64_t Weapon = 0;
    int64_t Wing = 0;

    template <class Columns>
    static void columns(Columns& c) {
        using R = Intro_AvatarRow;
        c("C_ID", &R::C_ID);
        c("Head", &R::Head);
        c("Weapon", &R::Weapon);
        c("Wing", &R::Wing);
    }
};

}  // namespace game
