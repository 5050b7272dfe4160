#pragma once

#include <cstdint>

/// When the world boss can be fought, how often, and on which stages.
namespace game {

/// The hours at which the world boss comes and goes.
constexpr int WORLD_BOSS_COMES = 12, WORLD_BOSS_GOES = 13;
constexpr int WORLD_BOSS_FIGHTS_A_DAY = 3;
/// The world boss's stages follow it, by the boss's number from 1.
constexpr int64_t WORLD_BOSS_STAGE_PREFIX = 50'940'000;

}  // namespace game
