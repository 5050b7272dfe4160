#pragma once

#include "app/config/arena/Team_Fight_Reward.h"
#include "proto/battle.pb.h"
#include "server/game/arena/competition/Teams.h"

/// The seasons of the competition: their dates, fights, tiers and rewards.
namespace server::competition {

struct Season {
    int64_t id = 0;
    int64_t begin = 0;
    int64_t over = 0;  ///< the fights end, and the result is shown
    int64_t end = 0;   ///< the next one begins
};
/// The one that the clock is in. The seasons of Team_Fight_Date come round again and again.
Season currentSeason(const World& world);
bool takesEntries(const World& world);

/// Every answer begins with it: the first call founds the made-up teams, and each one ends a season
/// whose time is up.
saved::Competition& openCompetition(World& world);
/// Whether that has ever happened in this world.
bool hasBegun(const World& world);

void enterSeason(Team& team);
/// The teams in the season, the best first.
std::vector<Team*> ranking(World& world);
/// From 1; 0 for a team that isn't in the season, or none.
int rankOf(World& world, const Team* team);
/// Those nearest in points, and among equals in power.
std::vector<Team*> targetsOf(World& world, const Team& team);
/// Only the challengers' points are at stake. The record is empty where no real player has a part:
/// then the team that is better this season has won.
pb::BattleRecord challenge(World& world, Team& challengers, const Team& defenders);

/// As a member of a team that has entered sees it.
pb::TeamFightSeason describeSeason(const Role& member, const Team& team);

/// What the role has earned for tiers or for today's fights and not yet taken.
std::vector<game::ItemCount> unclaimed(const Role& role, game::TeamRewardKind kind);
/// The same, which counts as taken from now on.
std::vector<game::ItemCount> claim(Role& role, game::TeamRewardKind kind);

}  // namespace server::competition
