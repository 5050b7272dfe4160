#pragma once

#include <cstdint>

#include "app/config/guild/ghpvp_reward.h"
#include "app/config/table/Tables.h"

/// The guilds' war for territory: its times, prices and rewards. The GH_ constants of Const say
/// when guilds defend themselves, and for how long.
namespace game {

/// So many minutes before their war, defenders may take their places.
constexpr int MUSTERING_MINUTES = 30;
/// That a member may open; following his guild is free.
constexpr int GUILD_ATTACKS_A_DAY = 2;
/// Guilds in one territory.
constexpr int MOST_ATTACKERS = 3;

/// The diamonds for the n-th revival.
int revivalPrice(const Tables& tables, int revival);
/// The row that rewards a rank in the war for the land of a guild of some level; null for none.
const ghpvp_rewardRow* territoryReward(const Tables& tables, int guildLevel, int rank);

/// What attackers win when a territory falls.
struct WarSpoils {
    int64_t points = 0;  ///< for artifacts
    int64_t diamonds = 0;
};
/// Of a guild that has so much of both.
WarSpoils warSpoils(const Tables& tables, int64_t points, int64_t diamonds);

}  // namespace game
