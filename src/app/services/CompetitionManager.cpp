/*
 * Turns the server's answers about the competition into the manager's state and picks the screen
 * that fits it. The login fills the red points and the personal part; `enter` and `enterShare` ask
 * for the rest, which `parseBaseInfo` hands block by block to the other parse methods. It begins
 * with `reset`, so a block that the answer lacks leaves its part empty, and `openScreen` decides
 * by which parts are empty. The red points outlive a reset.
 */
#include "app/services/CompetitionManager.h"

#include <algorithm>

#include "app/Service.h"
#include "app/config/Const.h"
#include "app/config/FormatText.h"
#include "app/config/Tables.h"
#include "app/events/LoginEvents.h"
#include "app/manager/GameManager.h"
#include "app/model/FormationData.h"
#include "app/model/GameSettings.h"
#include "app/model/LeaderData.h"
#include "app/model/UserInfoCache.h"
#include "app/module/pvp2/Options.h"
#include "engine/base/Json.h"
#include "net/Nets.h"
#include "proto/competition.pb.h"
#include "proto/login.pb.h"

namespace game {

namespace {

// Ids are kept as text so that `empty()` can mean no team: 0 becomes "", 42 becomes "42".
std::string teamId(int64_t sent) { return sent ? std::to_string(sent) : ""; }

/// The server names members by guid, the formation record by their characters.
Formation formationOf(const pb::TeamFightInfo& block, const CompetitionTeam& team) {
    // Keeps the order of the places. A place above LEADER that is a member's guid becomes that
    // member's image, so 9001 turns into 305 if the member with this guid has image 305; any other
    // place is copied as it came. The members must be parsed before this runs.
    Formation formation;
    for (const int64_t place : block.zhenxing_role_list()) {
        const auto member = std::ranges::find(team.members, place, &CompetitionMember::guid);
        const bool named = place > LEADER && member != team.members.end();
        formation.role_list.push_back(named ? member->image : place);
    }
    return formation;
}

const Service service{&Registry::competition};

}  // namespace

CompetitionManager::CompetitionManager() : listeners_(*ixo.evt) {
    listeners_.add(LOGIN_DATA, [this](const LoginData& data) { login(data.resp); });
}

void CompetitionManager::login(const pb::LoginResp& resp) {
    const pb::TeamFightState& state = resp.other_data().tf_state();
    // Replaces all red points, so `is_apply` has no value again and the next `parseInfo` decides
    // it anew. This happens even when the answer has no role data.
    redpoint = {int(state.is_fight_times_reward()),
                int(state.is_top_paiwei_reward()),
                int(state.is_new_applicant()),
                teamId(state.teamfight_id()),
                {}};
    if (!resp.has_role_data()) return;
    reset();
    if (resp.role_data().has_teamfight_data()) parseInfo(resp.role_data().teamfight_data());
}

// The id from the login wins over the season's, and that over the personal one. The reference
// points into these members, so copy it before a `reset` or a parse changes them.
const std::string& CompetitionManager::getTeamID() const {
    if (!redpoint.teamfight_id.empty()) return redpoint.teamfight_id;
    return season.id.empty() ? personal.id : season.id;
}

bool CompetitionManager::checkLevel() {
    const int limit = ixo.data->constants().Team_Fight_Level;
    if (ixo.user->leader.level >= limit) return true;
    ixo.game->showTip(formatText(ixo.string(300314), limit));
    return false;
}

void CompetitionManager::enterShare(const std::string& searchid) {
    if (!checkLevel()) return;
    nets.ask("competition.get.info", [this, searchid](const pb::TeamFightGetResp& resp) {
        parseBaseInfo(resp);
        if (is_close) return ixo.game->showTip(300339);
        if (!season.id.empty() || over || !personal.id.empty()) return ixo.game->showTip(300348);
        ixo.game->openUI(pvp2::TEAM_LIST_COMPETITION, {searchid});
    });
}

bool CompetitionManager::checkHasRedPoint() const {
    return redpoint.is_new_applicant > 0 || redpoint.is_top_paiwei_reward > 0 ||
           redpoint.is_fight_times_reward > 0 || redpoint.is_apply.value_or(false);
}

void CompetitionManager::enter() {
    if (!checkLevel()) return;
    // Remembered before the request, because `parseBaseInfo` wipes `season`. Without a season team
    // it has no value, and `openScreen` then shows no change of tier.
    const auto tier = season.id.empty() ? std::nullopt : std::optional(season.paiwei);
    nets.ask("competition.get.info", [this, tier](const pb::TeamFightGetResp& resp) {
        parseBaseInfo(resp);
        openScreen(tier);
    });
}

void CompetitionManager::openScreen(std::optional<int> tierBefore) {
    if (is_close) return ixo.game->showTip(300339);
    if (!season.id.empty()) {
        ixo.game->openUI(pvp2::FIGHT_COMPETITION);
        // Comes second, after the fight screen, with the old and the new tier: 3 before and 4 now
        // gives {3, 4}, while 3 and 3 opens nothing more.
        if (tierBefore && tierBefore != season.paiwei)
            ixo.game->openUI(pvp2::SPECIAL_COMPETITION, {*tierBefore, season.paiwei});
    } else if (over) {
        // The fields not named here fall back to 0, which clears both reward marks and the
        // applicant mark; the team id and the invitation mark stay.
        redpoint = {.teamfight_id = redpoint.teamfight_id, .is_apply = redpoint.is_apply};
        ixo.game->openUI(pvp2::OVER_COMPETITION);
    } else if (!personal.id.empty()) {
        ixo.game->openUI(pvp2::MAIN_COMPETITION);
    } else {
        ixo.game->openUI(pvp2::TEAM_LIST_COMPETITION);
    }
}

void CompetitionManager::reset() {
    team = {};
    personal = {};
    season = {};
    over.reset();
}

void CompetitionManager::parseBaseInfo(const pb::TeamFightGetResp& resp) {
    reset();
    is_close = resp.is_close() == 1;
    begin_time = resp.begin_time();
    over_time = resp.over_time();
    end_time = resp.end_time();
    // Must be set before the team blocks are read, since `parseTeamInfo` saves the tier together
    // with it.
    season_id = resp.season_id();
    if (resp.has_teamfight_info()) parseTeamInfo(resp.teamfight_info(), true);
    if (resp.has_teamfight_data()) parseInfo(resp.teamfight_data());
    if (resp.has_teamfight_season()) parseSeasonInfo(resp.teamfight_season());
    if (resp.has_teamfight_seasonover_info()) parseSeasonOverInfo(resp.teamfight_seasonover_info());
}

CompetitionMember CompetitionManager::parseFightRole(const pb::TeamFightMember& block) {
    constexpr int SEATS = 8;
    // Seats count from 1 in the message and from 0 here: seat 3 goes to index 2, seats 0 and 9 are
    // dropped, and a seat without an item stays 0.
    std::vector<int64_t> equips(SEATS);
    for (const pb::EquipPos& seat : block.equip_list())
        if (seat.posi() >= 1 && seat.posi() <= SEATS)
            equips[size_t(seat.posi() - 1)] = seat.equip().id();
    return {.username = block.username(),
            .nickname = block.nickname(),
            .vip = int(block.vip()),
            .image = block.image(),
            .level = int(block.level()),
            .evolve = int(block.evolve()),
            .star = int(block.star()),
            .guid = block.guid(),
            .power = block.power(),
            .postion = int(block.postion()),
            .equip_list = std::move(equips),
            .reincarnat_lev = {block.reincarnat_lev().begin(), block.reincarnat_lev().end()}};
}

CompetitionTeam CompetitionManager::parseTeamInfo(const pb::TeamFightInfo& block, bool own) {
    CompetitionTeam parsed{.id = teamId(block.teamfight_id()),
                           .name = block.name(),
                           .skill_list = {block.skill_list().begin(), block.skill_list().end()},
                           .paiwei = int(block.paiwei()),
                           .top_paiwei = int(block.top_paiwei()),
                           .history_top_paiwei = std::max(int(block.history_top_paiwei()), 1),
                           .jifen = block.jifen()};
    for (const pb::TeamFightMember& member : block.tfrole_list()) {
        parsed.members.push_back(parseFightRole(member));
        parsed.pow += member.power();
    }
    // Rivals and ranked teams end here, so that they touch neither the player's formation nor the
    // saved tier nor `team`.
    if (!own) return parsed;

    if (!block.zhenxing_role_list().empty())
        ixo.user->formation.syncFormation(BattleType::COMPETITION, formationOf(block, parsed));
    // A tier of 0 counts as 1. The comparison needs the previous `team`, which is why `team` is
    // assigned last.
    if (const int tier = std::max(parsed.paiwei, 1); team.paiwei != tier) {
        ixo.sets->addToRole("competition_level",
                            engine::toText({{"id", season_id}, {"value", tier}}));
        ixo.sets->save();
    }
    return team = parsed;
}

void CompetitionManager::parseInfo(const pb::TeamFightRole& block) {
    const auto& invitations = block.invited_teamfight_list();
    personal = {.id = teamId(block.teamfight_id()),
                .apply = {block.applicant_tfids().begin(), block.applicant_tfids().end()},
                .accet = {invitations.begin(), invitations.end()},
                .postion = int(block.postion()),
                .next_clear_time = block.next_clear_time()};
    // Asks whether there is a value, not whether it is true: the first list after a login decides,
    // and later ones leave even a false in place.
    if (!redpoint.is_apply) redpoint.is_apply = !invitations.empty();
}

void CompetitionManager::parseSeasonInfo(const pb::TeamFightSeason& block) {
    // Replaces the whole season, targets and counters included, so it has to come before they are
    // filled in below.
    if (block.has_myteamfight_info()) season = {parseTeamInfo(block.myteamfight_info(), true)};
    if (!block.target_teamfight_list().empty()) season.target.clear();
    for (const pb::TeamFightInfo& rival : block.target_teamfight_list())
        season.target.push_back(parseTeamInfo(rival, false));
    season.my_fight_times = int(block.my_fight_times());
    season.max_my_fight_times = int(block.max_my_fight_times());
    season.team_fight_times = int(block.team_fight_times());
    season.max_team_fight_times = int(block.max_team_fight_times());
    season.got_fight_times_reward_idx = int(block.got_fight_times_reward_idx());
    season.got_top_paiwei_reward_idx = int(block.got_top_paiwei_reward_idx());
}

void CompetitionManager::parseSeasonOverInfo(const pb::TeamFightSeasonOver& block) {
    // Having a value is itself the sign of a finished season, which `openScreen` and
    // `checkHasInTeam` test.
    over = {.myrank = int(block.myrank()),
            .mypaiwei = int(block.mypaiwei()),
            .next_open_time = block.next_open_time()};
    for (const pb::TeamFightInfo& ranked : block.teamfight_rank_list())
        over->members.push_back(parseTeamInfo(ranked, false));
}

}  // namespace game
