/*
 * Keeps the player's state in the team competition: his team, his applications and invitations,
 * the season, the result of a finished one, and the flags behind the red points. The login and
 * each answer to "competition.get.info" empty the records and fill them again, while notifications
 * change single flags or drop the team. Which records are filled then decides the screen that
 * opens and what the rule checks answer. Checks that need loaded data tell the player to open the
 * screen again when it is missing.
 */
#include "app/services/arena/CompetitionManager.h"

#include <algorithm>

#include "app/Service.h"
#include "app/config/Const.h"
#include "app/config/table/Tables.h"
#include "app/config/text/FormatText.h"
#include "app/events/ArenaEvents.h"
#include "app/events/LoginEvents.h"
#include "app/manager/GameManager.h"
#include "app/model/GameSettings.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/FormationData.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/parse/Take.h"
#include "app/module/arena/competition/Options.h"
#include "app/services/PointUtils.h"
#include "engine/base/Json.h"
#include "net/Nets.h"
#include "proto/competition.pb.h"
#include "proto/login.pb.h"

namespace game {

namespace {

// Zero means no team and becomes an empty text, which is why membership is tested everywhere by an
// empty id.
std::string teamId(int64_t sent) { return sent ? std::to_string(sent) : ""; }

/// The server names members by guid, the formation record by their characters.
Formation formationOf(const pb::TeamFightInfo& block, const CompetitionTeam& team) {
    // The list keeps its length and order. With a member of guid 9001 and image 305, the place
    // 9001 becomes 305; a place not above LEADER, or a guid that no member has, is passed on as it
    // came.
    Formation formation;
    for (const int64_t place : block.zhenxing_role_list()) {
        const auto member = std::ranges::find(team.members, place, &CompetitionMember::guid);
        const bool named = place > LEADER && member != team.members.end();
        formation.role_list.push_back(named ? member->image : place);
    }
    return formation;
}

/// In the role's settings, where so far nothing reads it.
void keepTier(int64_t season, int tier) {
    ixo.sets->addToRole("competition_level", engine::toText({{"id", season}, {"value", tier}}));
    ixo.sets->save();
}

ServerTime now() { return ixo.time->serverTime(); }

const Service competitionManager{&Registry::competition};

}  // namespace

// Both callbacks hold this object's address, so it must not move or go away while they can still
// be called.
CompetitionManager::CompetitionManager() : listeners_(*ixo.evt) {
    listeners_.add(LOGIN_DATA, [this](const LoginData& data) { login(data.resp); });
    nets.addHandle("competition.notify",
                   [this](const pb::TeamFightNotify& notify) { receive(notify); });
}

// ---- What the server tells unasked

void CompetitionManager::login(const pb::LoginResp& resp) {
    // Comes before parseInfo, which adds the invitations' flag to redpoint; the other way round
    // this assignment would wipe it. The reset between them leaves redpoint alone.
    parseRedPointInfo(resp.other_data().tf_state());
    if (!resp.has_role_data()) return;
    reset();
    if (resp.role_data().has_teamfight_data()) parseInfo(resp.role_data().teamfight_data());
}

void CompetitionManager::parseRedPointInfo(const pb::TeamFightState& state) {
    redpoint = {.is_fight_times_reward = int(state.is_fight_times_reward()),
                .is_top_paiwei_reward = int(state.is_top_paiwei_reward()),
                .is_new_applicant = int(state.is_new_applicant()),
                .teamfight_id = teamId(state.teamfight_id())};
}

void CompetitionManager::receive(const pb::TeamFightNotify& notify) {
    const std::string& player = ixo.user->role.username;
    if (notify.has_tfkick_role()) {
        // An operator's name means that somebody removed the member; without one he left by
        // himself. When the player himself is named, only a removal is acted on here.
        const bool removed = notify.tfkick_role().has_opr_username();
        if (notify.tfkick_role().kicked_username() != player)
            ixo.evt->post(COMPETITION_UPDATE_MEMBER_NOTIFY,
                          {removed ? MemberChange::REMOVED : MemberChange::LEFT});
        else if (removed)
            loseTeam(COMPETITION_KICK_OUT);
    }
    // The parts are tested one by one rather than as alternatives, so one notification may carry
    // several.
    if (notify.has_new_join_role())
        ixo.evt->post(COMPETITION_UPDATE_MEMBER_NOTIFY, {MemberChange::JOINED});
    if (notify.has_disband()) loseTeam(COMPETITION_TEAM_DISBAND_NOTIFY);
    if (notify.has_applicant_username() && notify.applicant_username() != player) {
        redpoint.is_new_applicant = 1;
        ixo.point->updatePvpFlag();
        ixo.evt->post(COMPETITION_NEW_MEMBER_APPLY);
    }
    if (notify.has_invited_teamfight_id()) {
        setApplyRedPoint(true);
        ixo.evt->post(COMPETITION_NEW_TEAM_APPLY);
    }
}

void CompetitionManager::loseTeam(const Event<>& how) {
    // The reset doesn't reach redpoint.teamfight_id, which getTeamID asks first, hence the
    // separate step. The event comes last, so its listeners find the records already emptied.
    reset();
    clearTeamID();
    ixo.evt->post(how);
}

// ---- Membership and red points

void CompetitionManager::setApplyRedPoint(bool waiting) {
    if ((!season.id.empty() && over) || !personal.id.empty()) return;
    // Set before the update, because the Pvp group asks checkHasRedPoint through its rule in
    // ArenaDots.cpp.
    redpoint.is_apply = waiting;
    ixo.point->updatePvpFlag();
}

// The id in redpoint goes first, as it is known from the login even when no season has been
// loaded. The reference points into this object, so copy the text before anything that resets the
// records.
const std::string& CompetitionManager::getTeamID() const {
    if (!redpoint.teamfight_id.empty()) return redpoint.teamfight_id;
    return season.id.empty() ? personal.id : season.id;
}

bool CompetitionManager::isUnlocked() {
    return ixo.user->leader.level >= ixo.data->constants().Team_Fight_Level;
}

bool CompetitionManager::checkHasRedPoint() const {
    // A closed competition silences all four reasons, whatever the flags say.
    if (is_close) return false;
    return redpoint.is_new_applicant > 0 || redpoint.is_top_paiwei_reward > 0 ||
           redpoint.is_fight_times_reward > 0 || redpoint.is_apply.value_or(false);
}

// ---- The ways in

bool CompetitionManager::checkLevel() {
    // Not a silent test: a player below the level gets a tip, so use isUnlocked where nothing
    // should be shown.
    if (isUnlocked()) return true;
    ixo.game->showTip(
        ixo.text("competition.opens_at_level", ixo.data->constants().Team_Fight_Level));
    return false;
}

void CompetitionManager::enterShare(const std::string& searchid) {
    if (!checkLevel()) return;
    // The id is captured by value, since the answer arrives after the caller's text may be gone.
    // Membership is judged only after the fresh data is parsed, not by what was known before the
    // request.
    nets.ask("competition.get.info", [this, searchid](const pb::TeamFightGetResp& resp) {
        parseBaseInfo(resp);
        if (is_close) return ixo.game->showTip(ixo.text("competition.is_closed"));
        if (!season.id.empty() || over || !personal.id.empty())
            return ixo.game->showTip(ixo.text("competition.already_have_team"));
        ixo.game->openUI(competition::TEAM_LIST_COMPETITION, {searchid});
    });
}

void CompetitionManager::enter() {
    if (!checkLevel()) return;
    // Has to be read before the request, because parseBaseInfo empties the season that holds it.
    const std::optional<int> tierBefore = heldTier();
    nets.ask("competition.get.info", [this, tierBefore](const pb::TeamFightGetResp& resp) {
        parseBaseInfo(resp);
        if (is_close) return ixo.game->showTip(ixo.text("competition.is_closed"));
        // With the season over and no team in it, the flags for applicants and rewards fall back
        // to their defaults; only the team's id and the invitations' flag are carried over.
        if (over && !heldTier())
            redpoint = {.teamfight_id = redpoint.teamfight_id, .is_apply = redpoint.is_apply};
        ixo.game->openUI(fittingScreen());
        // Opened after the fitting screen. A tier that went from 4 to 5 passes {4, 5}, and a fall
        // is shown as well; without a tier known beforehand there is nothing to compare.
        if (tierBefore && heldTier() && tierBefore != heldTier())
            ixo.game->openUI(competition::SPECIAL_COMPETITION, {*tierBefore, *heldTier()});
    });
}

std::optional<int> CompetitionManager::heldTier() const {
    return season.id.empty() ? std::nullopt : std::optional(season.tier());
}

// The order decides when several records are filled: a team in the season wins over a finished
// season, and that over a team outside it.
ScreenName CompetitionManager::fittingScreen() const {
    if (!season.id.empty()) return competition::FIGHT_COMPETITION;
    if (over) return competition::OVER_COMPETITION;
    if (!personal.id.empty()) return competition::MAIN_COMPETITION;
    return competition::TEAM_LIST_COMPETITION;
}

void CompetitionManager::getInfo() {
    nets.ask("competition.get.info", [this](const pb::TeamFightGetResp& resp) {
        parseBaseInfo(resp);
        ixo.evt->post(COMPETITION_POINT_MSG);
    });
}

// ---- Rules

bool CompetitionManager::checkIsLeader() const {
    const auto own =
        std::ranges::find(team.members, ixo.user->role.username, &CompetitionMember::username);
    // A player who isn't among the members, as with an empty team, is no captain.
    return own != team.members.end() && own->postion == CompetitionMember::CAPTAIN;
}

CompetitionManager::JobCheck CompetitionManager::checkIsMemberJob(int64_t character) const {
    if (team.id.empty()) {
        notifyError();
        return JobCheck::NO_STATE;
    }
    // Compares jobs, not characters, so a different character of the same job also counts as
    // taken.
    const bool taken = std::ranges::any_of(team.members, [=](const CompetitionMember& member) {
        return haveSameJob(*ixo.data, member.image, character);
    });
    return taken ? JobCheck::TAKEN : JobCheck::FREE;
}

bool CompetitionManager::checkIsNumber() const {
    return std::ssize(team.members) >= COMPETITION_TEAM_SIZE;
}

bool CompetitionManager::checkTeamApply() const {
    return std::ssize(personal.apply) >= COMPETITION_APPLICATIONS;
}

// The first obstacle is the one reported: missing data, then a season not yet open, then too few
// members, then the delay after the start.
CompetitionManager::EntryCheck CompetitionManager::checkEnterSeason() const {
    if (team.id.empty()) {
        notifyError();
        return EntryCheck::NO_STATE;
    }
    if (over && now() <= over->next_open_time) return EntryCheck::NOT_BEGUN;
    if (!checkIsNumber()) return EntryCheck::TOO_FEW;
    // The end of the delay is already open: with a start at 1000 and a delay of 300, 1299 is
    // TOO_EARLY and 1300 is OPEN.
    return now() < begin_time + COMPETITION_ENTRY_DELAY ? EntryCheck::TOO_EARLY : EntryCheck::OPEN;
}

CompetitionManager::ChallengeCheck CompetitionManager::checkEnterChallenge() const {
    // No value means that the season was never loaded, which differs from 0, where all fights are
    // used up.
    if (!season.my_fight_times) {
        notifyError();
        return ChallengeCheck::NO_STATE;
    }
    if (season.my_fight_times <= 0) return ChallengeCheck::NONE_LEFT;
    // The moment of over_time itself still counts as open.
    return now() > over_time ? ChallengeCheck::OVER : ChallengeCheck::OPEN;
}

void CompetitionManager::notifyError() {
    ixo.game->showTip(ixo.text("competition.please_open_again"));
    ixo.evt->post(COMPETITION_ERROR_MSG);
}

std::string CompetitionManager::getLevelName(int tier) {
    // Tiers outside 1 to COMPETITION_TIERS get the name of tier 1, so that no text is looked up
    // that has no tier.
    const int known = tier >= 1 && tier <= COMPETITION_TIERS ? tier : 1;
    return ixo.text("competition.tier_" + std::to_string(known));
}

std::optional<int> CompetitionManager::getLevelScore(int tier) {
    // The points for reaching a tier are those that lead out of the one below: for tier 3 the
    // table is asked about tier 2.
    return nextTierPoints(*ixo.data, tier - 1);
}

FightPoints CompetitionManager::getFightScore(int opponentTier) const {
    return teamFightPoints(*ixo.data, season.tier(), opponentTier);
}

int CompetitionManager::getTeamAlreadyFight() const {
    // The server sends the fights left, so those fought are the difference: 10 at most and 7 left
    // make 3.
    return season.id.empty() ? 0 : season.max_my_fight_times - season.my_fight_times.value_or(0);
}

CompetitionManager::Claims CompetitionManager::checkHasPwReward() const {
    // Both numbers are raised to at least 1. A new team with 0 and 0 gives 1 and 1, so its
    // starting tier doesn't look like an unclaimed reward.
    return {std::max(season.top_paiwei, 1), std::max(season.got_top_paiwei_reward_idx, 1)};
}

CompetitionManager::Claims CompetitionManager::checkHasTimesReward() const {
    return {getTeamAlreadyFight(), season.got_fight_times_reward_idx};
}

// ---- Replies

void CompetitionManager::reset() {
    // The flags in redpoint, the times and season_id are not touched; callers that want them gone
    // must see to it themselves.
    team = {};
    personal = {};
    season = {};
    over.reset();
}

void CompetitionManager::parseBaseInfo(const pb::TeamFightGetResp& resp) {
    reset();
    is_close = resp.is_close() == 1;
    begin_time = {resp.begin_time()};
    over_time = {resp.over_time()};
    end_time = {resp.end_time()};
    // Must be set before the teams are parsed, because parseTeamInfo stores the tier under this
    // id.
    season_id = resp.season_id();
    parseOwn(resp);
    if (resp.has_teamfight_season()) parseSeasonInfo(resp.teamfight_season());
    if (resp.has_teamfight_seasonover_info()) parseSeasonOverInfo(resp.teamfight_seasonover_info());
}

CompetitionMember CompetitionManager::parseFightRole(const pb::TeamFightMember& block) {
    constexpr int SEATS = 8;
    std::vector<int64_t> equips(SEATS);
    // Seats count from 1 and the vector from 0, so seat 3 lands at index 2. Positions outside 1 to
    // 8 are dropped, and seats not sent stay 0.
    for (const pb::EquipPos& seat : block.equip_list())
        if (seat.posi() >= 1 && seat.posi() <= SEATS)
            equips[size_t(seat.posi() - 1)] = seat.equip().id();
    CompetitionMember member;
    TAKE(member, block, username, nickname, vip, image, level, reincarnat_lev, evolve, star, guid,
         power, postion);
    member.equip_list = std::move(equips);
    return member;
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
        // The team's power isn't sent with it but added up from its members.
        parsed.pow += member.power();
    }
    // What follows changes the player's own state, so opponents, rankings and fight records must
    // be parsed with own false.
    if (!own) return parsed;

    // Needs the members parsed above, as formationOf looks up their guids. An empty list leaves
    // the stored formation as it is.
    if (!block.zhenxing_role_list().empty())
        ixo.user->formation.syncFormation(BattleType::COMPETITION, formationOf(block, parsed));
    // Compared before the assignment below replaces the old team; afterwards the two would no
    // longer differ.
    if (team.paiwei != parsed.tier()) keepTier(season_id, parsed.tier());
    return team = parsed;
}

void CompetitionManager::parseInfo(const pb::TeamFightRole& block) {
    const auto& invitations = block.invited_teamfight_list();
    personal = {.id = teamId(block.teamfight_id()),
                .apply = {block.applicant_tfids().begin(), block.applicant_tfids().end()},
                .accet = {invitations.begin(), invitations.end()},
                .postion = int(block.postion()),
                .next_clear_time = {block.next_clear_time()}};
    // A value that is already there, such as one from an invitation just notified, is kept; the
    // list decides only when none is set.
    if (!redpoint.is_apply) redpoint.is_apply = !invitations.empty();
    // With a team the player never sees the invitations, which alone would put their dot out.
    if (!personal.id.empty()) redpoint.is_apply = false;
}

void CompetitionManager::parseSeasonInfo(const pb::TeamFightSeason& block) {
    // Replaces the season as a whole, so it must come before the targets and the counts, which it
    // would otherwise wipe.
    if (block.has_myteamfight_info()) season = {parseTeamInfo(block.myteamfight_info(), true)};
    parseSeasonTargetInfo(block.target_teamfight_list());
    season.my_fight_times = int(block.my_fight_times());
    season.max_my_fight_times = int(block.max_my_fight_times());
    season.team_fight_times = int(block.team_fight_times());
    season.max_team_fight_times = int(block.max_team_fight_times());
    season.got_fight_times_reward_idx = int(block.got_fight_times_reward_idx());
    season.got_top_paiwei_reward_idx = int(block.got_top_paiwei_reward_idx());
    // What waited at the login may have come by mail since, and no claim would put its dot out.
    if (!checkHasTimesReward().open()) redpoint.is_fight_times_reward = 0;
    if (!checkHasPwReward().open()) redpoint.is_top_paiwei_reward = 0;
}

void CompetitionManager::parseSeasonTargetInfo(const Messages<pb::TeamFightInfo>& blocks) {
    // An empty list keeps the targets already known.
    if (!blocks.empty()) season.target = parseTeams(blocks);
}

void CompetitionManager::parseSeasonOverInfo(const pb::TeamFightSeasonOver& block) {
    // Giving over a value is itself the sign that the season has ended, which the screens and
    // checks above test.
    over = {.members = parseTeams(block.teamfight_rank_list()),
            .myrank = int(block.myrank()),
            .mypaiwei = int(block.mypaiwei()),
            .next_open_time = {block.next_open_time()}};
}

CompetitionFightRecord CompetitionManager::parseFightRecord(const pb::TeamFightRecord& block) {
    CompetitionFightRecord record{.ltf_jifen = block.ltf_jifen(),
                                  .rtf_jifen = block.rtf_jifen(),
                                  .rcd_guid = block.rcd_guid(),
                                  .create_time = {block.create_time()},
                                  .win = int(block.win())};
    // A side that isn't in the message keeps its default, an unfilled team.
    if (block.has_ltf()) record.ltf = parseTeamInfo(block.ltf(), false);
    if (block.has_rtf()) record.rtf = parseTeamInfo(block.rtf(), false);
    return record;
}

std::vector<CompetitionTeam> CompetitionManager::parseTeams(
    const Messages<pb::TeamFightInfo>& blocks) {
    std::vector<CompetitionTeam> teams;
    for (const pb::TeamFightInfo& block : blocks) teams.push_back(parseTeamInfo(block, false));
    return teams;
}

}  // namespace game
