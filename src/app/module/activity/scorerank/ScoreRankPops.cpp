/*
 * Drives two popups of the summon for a score: the rewards for its tiers, and the ranking of the
 * last one. The first builds its rows from the score in its options and the shared record; a
 * claim's reply updates that record, then the dots, the tab and the popup itself. The second asks
 * for its rows each time init runs and shows an empty list if its other callback is called.
 */
#include "app/module/activity/scorerank/ScoreRankPops.h"

#include "app/Registry.h"
#include "app/events/ActivityEvents.h"
#include "app/events/EventManager.h"
#include "app/extension/Ex.h"
#include "app/manager/requests/Request.h"
#include "app/model/UserInfoCache.h"
#include "app/model/activity/ActivityParsing.h"
#include "app/module/activity/ActivityTab.h"
#include "app/module/activity/Options.h"
#include "app/module/common/controls/Labels.h"
#include "app/module/common/goods/RewardGrid.h"
#include "app/services/PointUtils.h"

namespace game::activity {

using namespace engine;

// ---- the rewards -------------------------------------------------------------------------------

void RewardUIController::viewDidLoad() {
    view().click("btn_get_all", [this] { claim(0); });
    list_ = &common::listIn<ScoreTier>(view().get("list"),
                                       {.layout = "View/ActivityUI/scorerank/RewardCell.csb"});
    // Rows count from zero but claims from one, since 0 asks for all: the third row has index 2
    // and claims 3. An unreached tier has no button.
    list_->fill = [this](View& cell, const ScoreTier& tier, int index) {
        common::write(cell, "num", tier.point);
        common::rewardsIn(cell.get("reward"), iconsOf(tier.reward),
                          {.scale = 0.9, .gap = 14, .align = anchor::LEFT_CENTER});
        cell.get("btn_get").setVisible(tier.state != Claim::UNREACHED);
        showClaim(cell.get<Button>("btn_get"), tier.state);
        cell.click("btn_get", [this, index] { claim(index + 1); });
    };
}

// The score stays that of the options, but the claim states come from the shared record, so a tier
// collected here turns to taken on the next refresh.
void RewardUIController::refresh() {
    const ScoreRewardOptions& options = arguments(ACTIVITY_SCORE_RANK_REWARD);
    list_->update(scoreTiers(confOf(options.activity).qjifen_conf(), options.score));
    view().get<Label>("txt_score").setText(std::to_string(options.score));
    // Reads the list's items, so it has to follow the update.
    ex::gray(view().get("btn_get_all"), !rewardWaits(list_->items()));
}

void RewardUIController::claim(int idx) {
    pb::ActvyQiangJiFenRewardReq req;
    req.set_idx(idx);
    sendRequest("activity.scorerank.getreward", req, {.rewards = true},
                [self = shared(this)](const pb::ActvyQiangJiFenRewardResp& resp) {
                    // Stored before the rest, because the listeners of the event and the refresh
                    // below read the tiers from this record.
                    if (resp.has_data()) *editActivity().mutable_qiang_jifen() = resp.data();
                    // The tab that would do this may be gone.
                    ixo.user->activity.updatePointScoreRank(false);
                    ixo.point->updateActivityFlag();
                    // Lets the tab, if it is still there, redraw its own dot.
                    ixo.evt->post(ACTIVITY_SCORE_RANK_DATA_NOTIFY);
                    self->refresh();
                });
}

// ---- the last ranking --------------------------------------------------------------------------

void LastRankController::viewDidLoad() {
    // Three rows instead of the tab's one, with a text of its own for an empty ranking.
    list_ = &scoreRankingIn(view().get("list"), 3, "offers.nobody_was_ranked");
}

void LastRankController::init() {
    using Reply = pb::ActvyQiangJiFenGetPreRankResp;
    nets.ask(
        "activity.scorerank.getlast",
        [self = shared(this)](const Reply& resp) {
            const auto& ranked = resp.rankinfo().list();
            self->list_->show({ranked.begin(), ranked.end()});
        },
        [self = shared(this)](const Reply&) { self->list_->show({}); });
}

}  // namespace game::activity
