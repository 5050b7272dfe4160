/*
 * Shows the competition's rewards under three tabs and claims those of the shown kind. The
 * selected tab's number is also the reward kind: it filters the table, goes into the claim request
 * and decides which progress is looked at. A claim's answer is noted in the shared season state,
 * and the event posted after it makes this screen, and others that listen, draw the new state.
 */
#include "app/module/arena/competition/season/RewardCompetitionUI.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/table/Tables.h"
#include "app/events/ArenaEvents.h"
#include "app/manager/requests/Request.h"
#include "app/module/arena/competition/CompetitionHelpers.h"
#include "app/module/common/goods/RewardGrid.h"
#include "proto/competition.pb.h"

namespace game::competition {

using namespace engine;

using enum TeamRewardKind;

namespace {

/// Nothing is ever open of the season's end.
CompetitionManager::Claims claimsOf(TeamRewardKind kind) {
    if (kind == SEASON_END) return {};
    return kind == TIER ? competition().checkHasPwReward() : competition().checkHasTimesReward();
}

void fillRow(View& row, const Team_Fight_RewardRow* reward, int /*index*/) {
    // The row has one part for each sort of condition. For FIGHTS the Para is a number of fights;
    // for the other kinds it is a tier.
    row.get("for_tier").setVisible(reward->Type != FIGHTS);
    row.get("for_fights").setVisible(reward->Type == FIGHTS);
    if (reward->Type == FIGHTS)
        write(row, "lab_fights", reward->Para);
    else
        showTier(row, reward->Para);
    common::fillRewardSlots(row, "item_", iconsOf(reward->Reward));
    const CompetitionManager::Claims claims = claimsOf(reward->Type);
    // The state is worked out anew at each fill from what was reached and claimed, so a redraw is
    // enough to move rows on after a claim.
    const TeamRewardState state = teamRewardState(*reward, claims.reached, claims.claimed);
    row.get("locked").setVisible(state == TeamRewardState::LOCKED);
    row.get("claimable").setVisible(state == TeamRewardState::CLAIMABLE);
    row.get("lit").setVisible(state == TeamRewardState::CLAIMABLE);
    row.get("claimed").setVisible(state == TeamRewardState::CLAIMED);
}

// Takes over only the claim indexes that the answer carries, so an absent field doesn't reset what
// is known. Then the red point of the claimed kind goes out.
void noteClaim(TeamRewardKind kind, const pb::TeamFightRewardResp& resp) {
    CompetitionManager::Season& season = competition().season;
    if (resp.has_got_fight_times_reward_idx())
        season.got_fight_times_reward_idx = int(resp.got_fight_times_reward_idx());
    if (resp.has_got_top_paiwei_reward_idx())
        season.got_top_paiwei_reward_idx = int(resp.got_top_paiwei_reward_idx());
    CompetitionManager::RedPoint& redpoint = competition().redpoint;
    (kind == TIER ? redpoint.is_top_paiwei_reward : redpoint.is_fight_times_reward) = 0;
}

}  // namespace

void RewardCompetitionUI::viewDidLoad() {
    list_ = &common::listIn<const Team_Fight_RewardRow*>(
        view().get("list"), {.layout = "View/Pvp2UI/RewardCell.csb", .gap = 0});
    list_->fill = fillRow;
    // The titles stand in the order of the kinds' numbers, since shownKind turns the tab's number
    // straight into a kind.
    tabs_ = &common::tabsIn(
        view().get("tabs"),
        {.titles = {ixo.text("competition.rewards_tiers_tab"), ixo.text("common.season_word"),
                    ixo.text("competition.rewards_fights_tab")},
         .changed = [this](int) { showTab(); }});
    view().click("btn_claim", [this] { claim(); });
}

// Nothing here fills the list directly; that is left to the tab bar's changed callback, which runs
// showTab.
void RewardCompetitionUI::init() { tabs_->select(int(arguments(REWARD_COMPETITION).tab)); }

void RewardCompetitionUI::onEnter() {
    ixo.evt->regist(this, COMPETITION_POINT_MSG, [this] {
        list_->redraw();
        showClaims();
    });
}

// Lets the screens that listen, such as the one with the running season, bring their reward dot up
// to date.
void RewardCompetitionUI::onExit() { ixo.evt->post(COMPETITION_POINT_MSG); }

void RewardCompetitionUI::showTab() {
    constexpr TextName DESCRIPTIONS[] = {"competition.tier_rewards_note",
                                         "competition.season_rewards_note",
                                         "competition.fight_rewards_note"};
    std::vector<const Team_Fight_RewardRow*> rewards;
    // The list holds pointers to the table's rows, so the loop has to go by reference; pointers to
    // copies would dangle.
    for (const auto& row : ixo.data->all<Team_Fight_RewardRow>())
        if (row.Type == shownKind()) rewards.push_back(&row);
    std::ranges::sort(rewards, {}, &Team_Fight_RewardRow::Index);
    list_->show(std::move(rewards));
    // Tabs count from 1 and the array from 0: tab 2 takes DESCRIPTIONS[1], the season's note.
    write(view(), "lab_description", ixo.text(DESCRIPTIONS[tabs_->selected() - 1]));
    showClaims();
}

void RewardCompetitionUI::showClaims() {
    view().get("btn_claim").setVisible(claimsOf(shownKind()).open());
    // A dot points to a claim on another tab. With both kinds open and TIER shown, only FIGHTS has
    // one, as the button already stands for TIER.
    for (const TeamRewardKind kind : {TIER, FIGHTS})
        tabs_->setDot(int(kind), kind != shownKind() && claimsOf(kind).open());
}

void RewardCompetitionUI::claim() {
    pb::TeamFightRewardReq req;
    req.set_type(int(shownKind()));
    // The kind is fixed when the request is sent. Were it read when the answer comes, a change of
    // tab in between would credit the claim to the wrong kind.
    sendRequest("competition.get.reward", req,
                {.button = &view().get("btn_claim"), .rewards = true},
                [kind = shownKind()](const pb::TeamFightRewardResp& resp) {
                    noteClaim(kind, resp);
                    ixo.evt->post(COMPETITION_POINT_MSG);
                });
}

}  // namespace game::competition
