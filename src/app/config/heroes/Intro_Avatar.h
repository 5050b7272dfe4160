#pragma once

#include "app/config/table/Values.h"

namespace game {

/// What the figures wear on the screen where the leader chooses a job, 0 for nothing.
struct Intro_AvatarRow {
    static constexpr const char* TABLE = "Intro_Avatar";

    int64_t C_ID = 0;
    int64_t Head = 0;
    int64_t Weapon = 0;
    int64_t Wing = 0;

    COLUMNS(Intro_AvatarRow, C_ID, Head, Weapon, Wing)
};

}  // namespace game
