/*
 * Shows the own team in the running season beside the teams it can challenge, and starts the
 * fights. What is drawn comes from the shared season state: init draws it in full, and the events
 * registered in onEnter redraw the parts that changed. Server answers are first parsed into that
 * state and then announced by an event, save for a fight that was accepted, which is played
 * directly. The screen closes itself when the season turns out to be gone.
 */
#include "app/module/arena/competition/season/FightCompetitionUI.h"

#include "app/Registry.h"
#include "app/config/text/FormatText.h"
#include "app/events/ArenaEvents.h"
#include "app/events/ClockEvents.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Refusals.h"
#include "app/module/arena/competition/CompetitionHelpers.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/players/Figure.h"
#include "app/module/common/rulers/Options.h"
#include "app/services/PointUtils.h"
#include "engine/ui/Bar.h"
#include "net/Nets.h"
#include "proto/competition.pb.h"

namespace game::competition {

using namespace engine;

namespace {

constexpr double TEAM_ROOM = 170, MEMBER_ROOM = 136;

std::string outOf(int64_t part, int64_t whole) {
    return ixo.text("competition.number_of", part, whole);
}

}  // namespace

void FightCompetitionCell::setData(const CompetitionTeam& target) {
    write(*this, "lab_name", target.name, TEAM_ROOM);
    write(*this, "lab_power", target.pow);
    showTier(*this, target.tier());
    // Places count from 1, as the names of the nodes do: member_1, figure_1, lab_member_1.
    for (int place = 1; place <= COMPETITION_TEAM_SIZE; ++place) {
        const CompetitionMember* member = memberAt(target, place);
        get(formatText("member_{1}", place)).setVisible(member);
        // memberAt gives null for an empty place. Its node is hidden by now, and the lines below
        // would dereference the null.
        if (!member) continue;
        common::figureIn(get(formatText("figure_{1}", place)), lookOf(*member));
        write(*this, formatText("lab_member_{1}", place), member->nickname, MEMBER_ROOM);
    }
    const FightPoints stake = competition().getFightScore(target.tier());
    write(*this, "lab_win", ixo.text("competition.win_brings", stake.win));
    // The sign of the loss picks the sentence and abs removes it from the number: 5 reads as
    // costing 5, -3 as bringing 3, and 0 as bringing 0.
    write(*this, "lab_defeat",
          ixo.text(stake.loss > 0 ? "competition.defeat_costs" : "competition.defeat_brings",
                   std::abs(stake.loss)));
}

// ---- The screen

void FightCompetitionUI::viewDidLoad() {
    targets_ = &common::listIn<CompetitionTeam, FightCompetitionCell>(
        view().get("targets"), {.gap = 0,
                                .sideways = true,
                                .empty = ixo.text("competition.no_opponents"),
                                .arrow = picture("arrow"),
                                .pulse = 0.8});
    targets_->fill = [this](FightCompetitionCell& card, const CompetitionTeam& target, int) {
        card.setData(target);
        // The id is copied, since the target is only a reference that needn't last until the
        // click.
        card.click("btn_fight", [this, id = target.id] { challenge(id); });
    };
    view().click("btn_rank", [] { ixo.game->openUI(RANK_COMPETITION); });
    view().click("btn_reward", [] { ixo.game->openUI(REWARD_COMPETITION); });
    view().click("btn_record", [] { ixo.game->openUI(RECORD_COMPETITION); });
}

void FightCompetitionUI::init() {
    showTeam();
    showPoints();
    targets_->show(competition().season.target);
    showRewardDot();
    countToSeasonEnd(view());
}

void FightCompetitionUI::onEnter() {
    refreshAfterLogin(*this);
    // The fight counts are asked for anew when the game's day changes while the screen is open.
    ixo.evt->regist(this, UPDATE_GAME_DAY, [this] { fetchFights(); });
    ixo.evt->regist(this, COMPETITION_UPDATE_TARGET,
                    [this] { targets_->show(competition().season.target); });
    // With an empty season id the screen stays only while competition.get.info is still awaited.
    // Otherwise the fight counts and the reward dot are redrawn. Both fetchFights and the reward
    // screen post this event after changing the state.
    ixo.evt->regist(this, COMPETITION_POINT_MSG, [this] {
        // After a login the season is unknown until its state has come.
        if (competition().season.id.empty() && !nets.socket.waits("competition.get.info"))
            return close();
        showFights();
        showRewardDot();
    });
    ixo.evt->regist(this, COMPETITION_ERROR_MSG, [this] { close(); });
}

void FightCompetitionUI::onExit() { ixo.evt->post(COMPETITION_POINT_MAIN_MSG); }

void FightCompetitionUI::onBtnHelpClick() { ixo.game->openUI(common::FIGHT_COMP_RULER); }

void FightCompetitionUI::showTeam() {
    const CompetitionManager::Season& season = competition().season;
    // The heads are made first, because the loop below looks up the icon within each head node to
    // attach its click. The handler takes a copy of the member, as the pointer leads into season
    // data that a later answer can replace.
    showHeads(view(), season, {.rebirths = true, .vip = VipBadge::LARGE});
    for (int place = 1; place <= COMPETITION_TEAM_SIZE; ++place)
        if (const CompetitionMember* member = memberAt(season, place))
            common::childOf<common::CharIcon>(view().get(formatText("head_{1}", place)))
                ->onClick([member = *member] { openMember(member); });
    view().get("captain").setVisible(!season.members.empty());
    write(view(), "lab_team", season.name, TEAM_ROOM);
    write(view(), "lab_pow", season.pow);
    showFights();
}

// Kept apart from showTeam so that the counts can be refreshed without building the heads again.
// Own fights that are not known yet show as 0.
void FightCompetitionUI::showFights() {
    const CompetitionManager::Season& season = competition().season;
    write(view(), "lab_my_fights",
          outOf(season.my_fight_times.value_or(0), season.max_my_fight_times));
    write(view(), "lab_team_fights", outOf(season.team_fight_times, season.max_team_fight_times));
}

/// The new day's, unless the season has ended. A tier that a teammate has won waits until the
/// player enters again, and is celebrated then.
void FightCompetitionUI::fetchFights() {
    // The callback holds the screen through shared(this), since the answer comes later and still
    // closes or redraws it.
    nets.ask("competition.get.info", [self = shared(this)](const pb::TeamFightGetResp& resp) {
        if (!resp.has_teamfight_season()) return self->close();
        // The answer is const, so the fields are cleared in a copy. Without the player's own block
        // and the target list, parseSeasonInfo gets neither, and the opponents on show are not
        // exchanged by this refresh.
        pb::TeamFightSeason fights = resp.teamfight_season();
        fights.clear_myteamfight_info();
        fights.clear_target_teamfight_list();
        competition().parseSeasonInfo(fights);
        self->showFights();
        ixo.evt->post(COMPETITION_POINT_MSG);
    });
}

// The goal is the score of the tier after the current one. With 150 points and a goal of 200 the
// label gets both numbers and the bar stands at 75 percent. On a tier without a next one there is
// no goal, so the bare points show and the bar is full.
void FightCompetitionUI::showPoints() {
    const CompetitionManager::Season& season = competition().season;
    const std::optional<int> goal = CompetitionManager::getLevelScore(season.paiwei + 1);
    showTier(view(), season.tier());
    write(view(), "lab_points", goal ? outOf(season.jifen, *goal) : std::to_string(season.jifen));
    view().get<Bar>("points").setPercent(goal ? 100.0 * double(season.jifen) / *goal : 100);
}

void FightCompetitionUI::showRewardDot() {
    // One dot stands for both kinds of reward, so either being open is enough to light it.
    PointUtils::update(view().get("btn_reward"), competition().checkHasPwReward().open() ||
                                                     competition().checkHasTimesReward().open());
}

void FightCompetitionUI::challenge(const std::string& team) {
    using enum CompetitionManager::ChallengeCheck;
    const auto check = competition().checkEnterChallenge();
    if (check == NONE_LEFT) ixo.game->showTip(ixo.text("common.no_fights_left_bosses_competition"));
    if (check == OVER) ixo.game->showTip(ixo.text("competition.season_over"));
    // Only OPEN goes on to the request. The check for a waiting request keeps a second tap from
    // sending another challenge before the first is answered.
    if (check != OPEN || nets.socket.waits("competition.challenge")) return;

    pb::TeamFightChallengeReq req;
    req.set_teamfight_id(std::atoll(team.c_str()));
    nets.ask("competition.challenge", req,
             [self = shared(this)](const pb::TeamFightChallengeResp& resp) {
                 // Three outcomes: an accepted challenge plays its recording, unless the player
                 // has left the screen meanwhile; a refusal that brings a new target list replaces
                 // the old one, and the event makes the handler in onEnter show it; any other
                 // refusal leaves the targets alone.
                 if (!refused(resp, {{1, "competition.opponents_moved_on"},
                                     {2, "competition.opponents_are_busy"},
                                     {OTHER_CODES, {}}})) {
                     if (self->inScene()) watchFight(resp.rcd());
                 } else if (!resp.target_teamfight_list().empty()) {
                     competition().parseSeasonTargetInfo(resp.target_teamfight_list());
                     ixo.evt->post(COMPETITION_UPDATE_TARGET);
                 }
             });
}

}  // namespace game::competition
