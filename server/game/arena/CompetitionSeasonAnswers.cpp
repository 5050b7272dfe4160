// The season of the team competition: the player's state, challenges, records and rewards.
#include <algorithm>

#include "app/config/arena/CompetitionRules.h"
#include "proto/login.pb.h"
#include "server/game/Answers.h"
#include "server/game/Hooks.h"
#include "server/game/Role.h"
#include "server/game/Trade.h"
#include "server/game/World.h"
#include "server/game/arena/competition/MadeUpTeams.h"
#include "server/game/arena/competition/Seasons.h"

namespace server::competition {

namespace {

using game::TeamRewardKind;

constexpr int PODIUM = 3, RANKED = 50;

void describeBest(World& world, int count,
                  google::protobuf::RepeatedPtrField<pb::TeamFightInfo>& list) {
    // The size of the list serves as the counter, so the list has to be empty on entry for `count`
    // to be the number of teams added. Later teams are passed over.
    for (const Team* team : ranking(world))
        if (list.size() < count) *list.Add() = describe(world, *team);
}

pb::TeamFightSeasonOver describeResult(World& world, const Team* own) {
    pb::TeamFightSeasonOver result;
    describeBest(world, PODIUM, *result.mutable_teamfight_rank_list());
    result.set_myrank(rankOf(world, own));
    // A rank of 0 means not ranked. The player may have no team, and `own` is then null, so the
    // tier is read only behind this test.
    if (result.myrank()) result.set_mypaiwei(own->standing().tier());
    result.set_next_open_time(currentSeason(world).end);
    return result;
}

pb::TeamFightGetResp getInfo(Role& role) {
    World& world = role.world;
    // Opening comes first, so that the season and the team are read from an up-to-date
    // competition. paid() is what this code takes as the end of the season.
    const bool over = openCompetition(world).paid();
    const Season season = currentSeason(world);
    const Team* team = findTeam(role);
    pb::TeamFightGetResp resp;
    resp.set_season_id(season.id);
    resp.set_begin_time(season.begin);
    resp.set_over_time(season.over);
    resp.set_end_time(season.end);
    *resp.mutable_teamfight_data() = role.data().teamfight_data();
    if (team) *resp.mutable_teamfight_info() = describe(world, *team);
    // Once the season is over, everybody gets the result, with or without a team. Before that, a
    // player without a team sets off inviteSoon, and a team in the season gets its description. A
    // team that hasn't entered gets no more than its own info above.
    if (over)
        *resp.mutable_teamfight_seasonover_info() = describeResult(world, team);
    else if (!team)
        inviteSoon(role);
    else if (team->has_standing())
        *resp.mutable_teamfight_season() = describeSeason(role, *team);
    return resp;
}

pb::TeamFightChallengeResp challengeTeam(Role& role, const pb::TeamFightChallengeReq& req) {
    constexpr int64_t NO_TARGET = 1;
    require(!openCompetition(role.world).paid(), "The season is over.");
    Team* team = findTeam(role);
    // Belonging to a team isn't enough: it must have entered the season, which gives it a
    // standing.
    require(team && team->has_standing(), "Your team isn't in the season.");
    saved::Competitor& own = role.state<saved::Competitor>();
    // The fights are counted for each player, not for the team.
    require(own.fights() < game::COMPETITION_FIGHTS_A_DAY, "No fights are left today.");

    pb::TeamFightChallengeResp resp;
    // The targets are worked out again from the current state, so an id from a list that has since
    // changed isn't accepted.
    const std::vector<Team*> targets = targetsOf(role.world, *team);
    const auto target = std::ranges::find(targets, req.teamfight_id(), &Team::id);
    // Returned as an answer and not thrown, since it brings the current targets along for another
    // choice. No fight is used up.
    if (target == targets.end()) {
        resp.set_errcode(NO_TARGET);
        *resp.mutable_target_teamfight_list() = describeSeason(role, *team).target_teamfight_list();
        return resp;
    }
    // Counted only when the target is certain, and whether the challenge is won or lost.
    own.set_fights(own.fights() + 1);
    *resp.mutable_rcd() = challenge(role.world, *team, **target);
    return resp;
}

pb::TeamFightSeasonRankResp ranks(Role& role, const pb::TeamFightSeasonRankReq&) {
    openCompetition(role.world);
    pb::TeamFightSeasonRankResp resp;
    describeBest(role.world, RANKED, *resp.mutable_teamfight_list());
    // Players without a team may look too; rankOf then gets a null pointer.
    resp.set_myrank(rankOf(role.world, findTeam(role)));
    return resp;
}

pb::TeamFightRecordListResp records(const Role& role, const pb::TeamFightRecordListReq&) {
    pb::TeamFightRecordListResp resp;
    // Only the short record of each fight goes into the list. The fight itself is fetched one at a
    // time through `record`.
    for (const auto& fight : role.state<saved::CompetitionFights>().fights())
        *resp.add_tf_rcd_list() = fight.record();
    return resp;
}

pb::TeamFightRecordResp record(const Role& role, const pb::TeamFightRecordReq& req) {
    constexpr int64_t NOT_KEPT = 1;
    pb::TeamFightRecordResp resp;
    for (const auto& fight : role.state<saved::CompetitionFights>().fights())
        if (fight.record().rcd_guid() == req.rcd_guid())
            resp.mutable_rcd()->ParseFromString(fight.rcd());
    // The fight is stored as serialized bytes and is parsed only when its guid matches, so a
    // missing rcd means that no kept fight had this guid.
    if (!resp.has_rcd()) resp.set_errcode(NOT_KEPT);
    return resp;
}

pb::TeamFightRewardResp takeReward(Role& role, const pb::TeamFightRewardReq& req) {
    openCompetition(role.world);
    // claim decides what is due, and an empty list stands for nothing to give.
    const std::vector<game::ItemCount> reward = claim(role, TeamRewardKind(req.type()));
    require(!reward.empty(), "There is nothing to claim.");
    pb::TeamFightRewardResp resp;
    Trade(role, resp).give(reward);
    // Read after claim, so that the response shows the state that the claim has left behind.
    resp.set_got_fight_times_reward_idx(role.state<saved::Competitor>().claimed_fights());
    resp.set_got_top_paiwei_reward_idx(role.state<saved::Competitor>().claimed_tier());
    return resp;
}

void tellWhatWaits(Role& role, pb::LoginResp& resp) {
    const Team* team = findTeam(role);
    // Without a team the login response gets no state at all, not even an empty one.
    if (!team) return;
    pb::TeamFightState& state = *resp.mutable_other_data()->mutable_tf_state();
    state.set_teamfight_id(team->id());
    // Uses unclaimed and not claim, because logging in should only show that something waits, not
    // take it.
    state.set_is_fight_times_reward(!unclaimed(role, TeamRewardKind::FIGHTS).empty());
    state.set_is_top_paiwei_reward(!unclaimed(role, TeamRewardKind::TIER).empty());
    // Concerns the captain alone, who is the one to answer applications. The list is tested as
    // well as the flag, since the applications may have gone while the flag was still set.
    state.set_is_new_applicant(team->members(0) == role.username() && team->new_applicant() &&
                               !team->applicants().empty());
}

const Answers seasonAnswers{
    {"competition.get.info", getInfo}, {"competition.challenge", challengeTeam},
    {"competition.rank", ranks},       {"competition.record.list", records},
    {"competition.record", record},    {"competition.get.reward", takeReward},
};

const Hooks loginHooks{OnLogin{tellWhatWaits}};

}  // namespace

}  // namespace server::competition
