/*
 * Names the tower's screens; only the fight result takes options, a number of stones and a star
 * value, both 0 unless set.
 */
#pragma once

#include <cstdint>

#include "app/extension/mvc/Screen.h"

/// The tower.
namespace game::tower {

inline constexpr Screen<> TOWER_ENTRY{"TowerEntry"};
inline constexpr Screen<> TOWER{"Tower"};

struct FightResultOptions {
    int64_t xinleishi = 0;  ///< the stones won
    int star = 0;
};
inline constexpr Screen<FightResultOptions> TOWER_FIGHT_RESULT{"TowerFightResult"};

}  // namespace game::tower
