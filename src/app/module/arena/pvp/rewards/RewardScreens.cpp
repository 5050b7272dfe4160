/*
 * Runs two reward screens, one for points scored and one for the best rank reached. Both list the
 * rows of a config table and judge them by the shared ladder data, which gives each row one of
 * three states: to be claimed, claimed or not reached. A claim is sent first and marked in that
 * data only when the reply comes; then tellClaimed spreads the news and the list is redrawn.
 */
#include "app/module/arena/pvp/rewards/RewardScreens.h"

#include "app/Registry.h"
#include "app/config/arena/LadderRules.h"
#include "app/events/ArenaEvents.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Request.h"
#include "app/module/arena/pvp/ArenaHelpers.h"
#include "app/module/arena/pvp/SlideIn.h"
#include "app/module/common/goods/RewardGrid.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/players/Rank.h"
#include "app/services/PointUtils.h"
#include "proto/ladder.pb.h"

namespace game::pvp {

namespace {

const PvpData::LadderData& record() { return arena().ladderData; }

bool claimable(const PVP_ScoreRow& row) {
    return canClaimScore(row, record().score, record().score_reward);
}

// position counts from 1 in the order of the config table, and claimed ranks are remembered by it,
// so a reordered table would shift them.
bool claimable(const PVP_RankRow& row, int position) {
    return canClaimRank(row, record().top_rank, arena().tookRankReward(position));
}

template <class Row>
std::vector<Row> rowsOf() {
    const auto& rows = ixo.data->all<Row>();
    return {rows.begin(), rows.end()};
}

/// The captions of a list's buttons have names that begin alike.
void showReward(View& row, const std::vector<ItemCount>& reward, const std::string& captions,
                bool reached, bool waits) {
    common::rewardsIn(row.get("rewards"), iconsOf(reward), {.scale = 0.85, .align = LEFT_CENTER});
    // waits is asked first, because a reward that waits has been reached as well. Reached but not
    // waiting therefore means already claimed.
    const char* state = waits ? "_get_title" : reached ? "_geted_title" : "_unget_title";
    row.get<engine::Sprite>("caption").setPicture(picture(captions + state));
    ex::gray(row.get("btn_claim"), !waits);
}

/// A reply may come after its screen has closed and the points were drawn.
void tellClaimed(const Event<>& point) {
    ixo.evt->post(point);
    ixo.point->updatePvpFlag();
}

}  // namespace

// ---- Points

void PvpIntegralController::viewDidLoad() {
    view().click("btn_close", [this] { popSelf(); });
    view().click("btn_all", [this] { claimAll(); });
    list_ = &common::listIn<PVP_ScoreRow>(view().get("list"),
                                          {.layout = "View/PvpUI/PvpIntegralElement.csb"});
    list_->fill = [this](View& cell, const PVP_ScoreRow& row, int) {
        write(cell, "lab_score", std::to_string(row.Score));
        showReward(cell, row.Reward, "pvp_integral", record().score >= row.Score, claimable(row));
        cell.click("btn_claim", [this, score = row.Score] { claim(score); });
    };
}

void PvpIntegralController::init() {
    showTotal();
    list_->show(rowsOf<PVP_ScoreRow>());
    slideIn(*list_, 0.05);
}

void PvpIntegralController::showTotal() {
    write(view(), "lab_points", std::to_string(record().score));
}

void PvpIntegralController::onEnter() {
    // A claim, or midnight, which takes the points.
    ixo.evt->regist(this, PVP_POINT_SCORE, [this] {
        // The total and the rows both depend on the score, so both are drawn again.
        showTotal();
        list_->redraw();
    });
}

// The ladder listens for this event and updates the points on its buttons.
void PvpIntegralController::onExit() { ixo.evt->post(PVP_POINT_SCORE); }

void PvpIntegralController::claimAll() {
    // A score of 0 asks for all rewards at once; it is sent only when at least one can be claimed.
    arena().checkScoreReward() ? claim(0) : ixo.game->showTip(ixo.text("arena.nothing_to_claim"));
}

void PvpIntegralController::claim(int score) {
    pb::PvpScoreRewardReq req;
    req.set_score_cond(score);
    const auto got = [self = shared(this), score](const pb::PvpScoreRewardResp&) {
        // Marks here what the request covered. With 0 that is every row still claimable: at 20
        // points, with rows for 5, 10 and 30 and the 5 already taken, only the 10 is marked. The
        // event follows once, after the last row, and redraws the list if the screen is still
        // listening.
        for (const PVP_ScoreRow& row : self->list_->items())
            if ((score == 0 || score == row.Score) && claimable(row))
                arena().updateScoreReward(row.Score);
        tellClaimed(PVP_POINT_SCORE);
    };
    sendRequest("pvp.getScoreReward", req, {.rewards = true}, got);
}

// ---- Ranks

void PvpRankController::viewDidLoad() {
    list_ = &common::listIn<PVP_RankRow>(view().get("list"),
                                         {.layout = "View/PvpUI/PvpRankElement.csb"});
    list_->fill = [this](View& cell, const PVP_RankRow& row, int index) {
        ex::set(cell.get("plate"), op().bgImg(picture("pvp_rank_bg" + std::to_string(row.COLOUR))));
        write(cell, "lab_title", ixo.text("arena.rank_reward", row.RANK));
        // With false for "already taken", canClaimRank tells only whether the rank was reached;
        // claimable then adds whether the reward has been taken.
        showReward(cell, row.REWARD, "pvp_rank", canClaimRank(row, record().top_rank, false),
                   claimable(row, index + 1));
        cell.click("btn_claim", [this, index] { claim(index + 1); });
    };
}

void PvpRankController::init() {
    write(view(), "lab_best", common::placeText(record().top_rank));
    list_->show(rowsOf<PVP_RankRow>());
}

void PvpRankController::onExit() { ixo.evt->post(PVP_POINT_RANK); }

void PvpRankController::claim(int position) {
    pb::PvpTopRankRewardReq req;
    req.set_reward_idx(position);
    sendRequest("pvp.getRankReward", req, {.rewards = true},
                [self = shared(this), position](const pb::PvpTopRankRewardResp&) {
                    // Has to come before the event and the redraw, since both lead to code that
                    // reads what has been taken.
                    arena().updateRankReward(position);
                    tellClaimed(PVP_POINT_RANK);
                    // Unlike the points screen, this one doesn't register for its event, so it
                    // redraws the list itself.
                    self->list_->redraw();
                });
}

}  // namespace game::pvp
