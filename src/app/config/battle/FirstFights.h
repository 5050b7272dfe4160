#pragma once

#include "app/config/table/Values.h"

/// The first fights of the game, in which a story teaches the player: their stages.
namespace game {

inline constexpr int64_t FIRST_FIGHT_STAGE = 50011001, SECOND_FIGHT_STAGE = 50011002;

/// The leader begins with full SP, for a combo at once.
inline constexpr Range FULL_SP_STAGES{FIRST_FIGHT_STAGE, 50011005};
/// The guide is told when the first combo is ready.
inline constexpr Range COMBO_STAGES{SECOND_FIGHT_STAGE, 50011005};
/// Fought by hand and at normal speed, whatever the player has switched on.
inline constexpr Range MIRROR_STAGES{FIRST_FIGHT_STAGE, SECOND_FIGHT_STAGE};

}  // namespace game
