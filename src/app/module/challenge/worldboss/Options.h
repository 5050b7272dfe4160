/*
 * Keys for opening the world boss's screens; the chest screen needs the stage whose rewards it
 * lists.
 */
#pragma once

#include <cstdint>

#include "app/extension/mvc/Screen.h"

/// The world boss.
namespace game::challenge {

inline constexpr Screen<> PVE_WORLD_BOSS{"PveWorldBoss"};

struct WorldBossChestOptions {
    int64_t stage = 0;
};
inline constexpr Screen<WorldBossChestOptions> PVE_WORLD_BOSS_CHEST{"PveWorldBossChest"};

}  // namespace game::challenge
