/*
 * Runs the tab where summons earn points: it shows the featured pets, the two summon buttons, the
 * player's score and rank, and the ranking. Replies to a summon and to a request for the ranking
 * both go through take, which stores what they bring and then calls refresh to redraw the tab.
 * Claims in the reward popup arrive as an event that leads to the same refresh. The score lives in
 * the shared activity state, while the player's rank is kept in the tab.
 */
#include "app/Registry.h"
#include "app/components/figures/Character.h"
#include "app/config/activity/ActivityKinds.h"
#include "app/config/activity/ActivityRules.h"
#include "app/config/goods/Item.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/heroes/Character.h"
#include "app/events/ActivityEvents.h"
#include "app/events/EventManager.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Request.h"
#include "app/model/UserInfoCache.h"
#include "app/model/activity/ActivityParsing.h"
#include "app/model/goods/DrawParsing.h"
#include "app/module/activity/ActivityTab.h"
#include "app/module/activity/Options.h"
#include "app/module/activity/scorerank/ScoreRank.h"
#include "app/module/common/goods/Price.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/rulers/Options.h"
#include "app/module/goods/summon/Options.h"

namespace game::activity {

using namespace engine;

namespace {

constexpr int POOL = 6;  // Type of Summon
constexpr double REFRESH_LOCK = 3;

// Only a single summon can be free. An unset time also reads as zero, so it counts as free before
// the server has told of one.
bool isFree(ScoreDraw draw) { return draw == ScoreDraw::ONE && scoreData().next_chou_time() == 0; }
ItemCount costOf(ScoreDraw draw) { return {ITEM_DIAMOND_ID, scoreDrawPrice(draw)}; }

void showChouButton(Node& button, ScoreDraw draw) {
    button.get("free").setVisible(isFree(draw));
    button.get("cost").setVisible(!isFree(draw));
    common::priceIn(button.get("cost"), costOf(draw), {.fontSize = 20, .warn = false});
}

// Looks for a character first and then for an item; an id that is neither leaves the slot empty.
void feature(Node& slot, int64_t id, double zoom) {
    if (const auto* row = ixo.data->find<CharacterRow>(id)) {
        const auto figure =
            loadRole({.id = id}, Facing::LEFT, slot, {.autoFit = true, .onlyIdle = true});
        // The row's Zoom counts in thousandths: 1000 with a zoom of 0.8 gives a scale of 0.8.
        figure->getContainer().setScale(row->Zoom / 1000 * zoom);
        figure->onClick([id](Character&) { ixo.game->openUI(summon::SUMMON_PET_INFO, {id}); });
    } else if (ixo.data->find<ItemRow>(id)) {
        common::createItemIcon({.data = iconOf(id), .hideBg = true, .enableTipOnIcon = true},
                               op().pos(0, 100).to(slot));
    }
}

/// Summons of pets that earn a score, by which the players are ranked and rewarded.
class ScoreRankController : public ActivityTab {
public:
    // The layout is loaded by the base class, which is built first, so get can find the list's
    // node when ranking_ is bound.
    explicit ScoreRankController(const TabOptions& options)
        : ActivityTab("View/ActivityUI/ScoreRank.csb", options),
          ranking_(scoreRankingIn(get("list"))) {
        setPetInfo();
        click("btn_one", [this] { summon(ScoreDraw::ONE); });
        click("btn_ten", [this] { summon(ScoreDraw::TEN); });
        click("btn_reward_list", [] { showSummonPool(POOL); });
        click("btn_rank_reward",
              [this] { ixo.game->openUI(common::SCORE_RANK_RULER, {activity()}); });
        // The popup gets the score as it stands at the click, and reckons its tiers with that
        // number.
        click("btn_score_reward", [this] {
            ixo.game->openUI(ACTIVITY_SCORE_RANK_REWARD, {activity(), scoreData().point()});
        });
        click("btn_last", [] { ixo.game->openUI(ACTIVITY_SCORE_RANK_LAST_RANK); });
        click("btn_refresh", [this] { onClickRefresh(); });
    }

    // Draws what is already known before the ranking is asked for, so the tab isn't blank while it
    // waits.
    void onEnter() override {
        countDownToEnd("txt_timer");
        refresh();
        // exchange returns the former value, so only the first entry asks.
        if (!std::exchange(asked_, true)) loadSocreRankInfo();
        ixo.evt->regist(this, ACTIVITY_SCORE_RANK_DATA_NOTIFY, [this] { refresh(); });
    }

private:
    /// One id alone, or pairs of an id and a size in percent.
    void setPetInfo() {
        constexpr int SLOTS = 3;
        const auto& shown = conf().qjifen_conf().hotinfo().showhero();
        if (shown.size() == 1) return feature(get("pet"), shown[0], 1);
        // The numbers 101, 80, 102, 120 put 101 on pet_1 at 0.8 and 102 on pet_2 at 1.2. An odd
        // number at the end and pairs beyond the third are ignored.
        for (int i = 0; i < std::min(shown.size() / 2, SLOTS); ++i)
            feature(get("pet_" + std::to_string(i + 1)), shown[2 * i],
                    double(shown[2 * i + 1]) / 100);
    }

    void refresh() {
        showChouButton(get("btn_one"), ScoreDraw::ONE);
        showChouButton(get("btn_ten"), ScoreDraw::TEN);
        get<Label>("txt_self_rank")
            .setText(selfRank_ > 0 ? std::to_string(selfRank_) : ixo.text("activity.not_ranked"));
        get<Label>("txt_score").setText(std::to_string(scoreData().point()));
        get("btn_score_reward")
            .get("dot")
            .setVisible(rewardWaits(scoreTiers(conf().qjifen_conf(), scoreData().point())));
        ixo.user->activity.updatePointScoreRank(false);
        showPoints();
    }

    // A template because the two replies are of different types with the same fields. Each part is
    // optional: without a ranking, the rank and the list stay as they were. The record must be
    // stored before refresh, which reads it through scoreData.
    template <class Reply>
    void take(const Reply& resp) {
        if (resp.has_qjifen()) *editActivity().mutable_qiang_jifen() = resp.qjifen();
        if (resp.has_rankinfo()) {
            selfRank_ = resp.rankinfo().selfrank();
            ranking_.update({resp.rankinfo().list().begin(), resp.rankinfo().list().end()});
        }
        refresh();
    }

    void loadSocreRankInfo() {
        sendRequest(
            "activity.scorerank.get", {}, {},
            [self = shared(this)](const pb::ActvyQiangJiFenGetResp& resp) { self->take(resp); });
    }

    void onClickRefresh() {
        // A press at 100 locks until 103: one at 102 gets the tip, and one at 103 passes. The lock
        // starts with the request, so it holds whatever comes of that. The load on entering
        // doesn't start it.
        if (ixo.time->now() < lockedUntil_)
            return ixo.game->showTip(ixo.text("activity.rank_too_soon"));
        lockedUntil_ = ixo.time->now() + REFRESH_LOCK;
        loadSocreRankInfo();
    }

    void summon(ScoreDraw draw) {
        // A free summon skips the price check, so a player without enough diamonds can still make
        // it.
        if (refusedAsOver() || (!isFree(draw) && !common::checkPrice(costOf(draw)))) return;
        pb::ActvyQiangJiFenSummonReq req;
        req.set_is_free(isFree(draw));
        req.set_type(int(draw));
        // The draw is captured because the reply's handler needs it to tell single from ten and to
        // offer the same again.
        sendRequest("activity.scorerank.summon", req, {},
                    [self = shared(this), draw](const pb::ActvyQiangJiFenSummonResp& resp,
                                                const ResourceSummary& summary) {
                        self->summoned(draw, resp, summary);
                    });
    }

    void summoned(ScoreDraw draw, const pb::ActvyQiangJiFenSummonResp& resp,
                  const ResourceSummary& summary) {
        // Must be read before take overwrites the record. With 120 before and 170 after, the
        // result screen is told of 50 added points.
        const int64_t before = scoreData().point();
        take(resp);
        // costData is the price of a paid summon even if this one was free. The restart goes back
        // through summon, so the end of the activity and the price are checked again.
        ixo.game->openUI(ACTIVITY_SCORE_RANK_RESULT,
                         {.showList = parseDrawn(resp.reslist()),
                          .syncReuslt = summary,
                          .single = draw == ScoreDraw::ONE,
                          .costData = costOf(draw),
                          .restart = weakly(this, [this, draw] { summon(draw); }),
                          .addScore = scoreData().point() - before});
    }

    ScoreRanking& ranking_;
    int64_t selfRank_ = 0;  ///< 0 for none
    bool asked_ = false;    ///< for the ranking, which later comes with each summon and refresh
    double lockedUntil_ = 0;
};

const TabKind scoreRank{activity_kind::SCORE_RANK, tab<ScoreRankController>};

}  // namespace

}  // namespace game::activity
