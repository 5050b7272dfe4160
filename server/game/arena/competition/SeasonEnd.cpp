/*
 * Closes a season by mailing the real members of ranked teams their final place and rewards.
 * payOut walks the ranking and leaves each letter to mailSeasonRewards. It has to run before the
 * next season begins, which wipes the standings and claims read here.
 */
#include "server/game/arena/competition/SeasonEnd.h"

#include "server/game/Role.h"
#include "server/game/World.h"
#include "server/game/arena/competition/Seasons.h"
#include "server/game/social/Mail.h"

namespace server::competition {

namespace {

using game::TeamRewardKind;

void mailSeasonRewards(Role& member, const Team& team, int rank) {
    // Tier rewards not yet claimed go by the highest tier of the season, the season-end reward by
    // the tier held now: a team that fell from 4 to 3 gets the end reward of 3.
    std::vector<game::ItemCount> reward = claim(member, TeamRewardKind::TIER);
    for (const auto& row : member.tables().all<game::Team_Fight_RewardRow>())
        if (row.Type == TeamRewardKind::SEASON_END && row.Para == team.standing().tier())
            reward.insert(reward.end(), row.Reward.begin(), row.Reward.end());
    sendMail(member, {.title = "The season is over",
                      .content = team.name() + " has finished in place " + std::to_string(rank) +
                                 ", with " + std::to_string(team.standing().points()) +
                                 " points. Rest a day: the next season is on its way.",
                      .sender = "The Arena",
                      .reward = std::move(reward)});
}

}  // namespace

void payOut(World& world) {
    world.state<saved::Competition>().set_paid(true);
    int rank = 0;
    for (const Team* team : ranking(world)) {
        // Places count from 1, made-up teams included, so a real team's place is the one in the
        // full ranking.
        ++rank;
        for (const std::string& name : team->members())
            if (Role& member = world.role(name); !member.madeUp())
                mailSeasonRewards(member, *team, rank);
    }
}

}  // namespace server::competition
