#pragma once

#include "app/config/table/Tables.h"

/// How large the team may be.
namespace game {

/// Where members of a team can stand, from 1; not all of them are open from the start.
inline constexpr int TEAM_PLACES = 7;

/// Places of the formation, now and from the level on that opens more (0 when none does).
struct OpenPlaces {
    int open = 0;
    int64_t nextLevel = 0;
    int nextOpen = 0;
    bool operator==(const OpenPlaces&) const = default;
};
OpenPlaces openPlaces(const Tables& tables, int leaderLevel);

}  // namespace game
