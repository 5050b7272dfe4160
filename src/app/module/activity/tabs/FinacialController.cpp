/*
 * Sells the fund for diamonds and pays out its levels one by one. Whether it is bought and which
 * payouts are still open stands in the shared activity record, and the cells are drawn from that
 * and the leader's level. buy() and claim() send a request and, once it is answered, change the
 * record themselves before redrawing, since they take no data from the replies. Activity notices
 * and VIP changes redraw the tab as well.
 */
#include <algorithm>

#include "app/Registry.h"
#include "app/config/Const.h"
#include "app/config/activity/ActivityKinds.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/table/Tables.h"
#include "app/events/ActivityEvents.h"
#include "app/events/EventManager.h"
#include "app/events/PlayerEvents.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Request.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/activity/ActivityParsing.h"
#include "app/model/activity/ActivityStates.h"
#include "app/model/heroes/LeaderData.h"
#include "app/module/activity/ActivityTab.h"
#include "app/module/common/goods/Price.h"
#include "app/module/common/lists/CellList.h"
#include "proto/activity_offers.pb.h"

namespace game::activity {

using namespace engine;

namespace {

using Payout = pb::ActivityCell;
using Fund = pb::ActivityState::CatHand;

constexpr int BOUGHT = 1;

const Fund& fund() { return ixo.user->activity.state().cat_hand(); }
bool bought() { return fund().status() == BOUGHT; }
// Used both for the price on show and for the check before buying, so the two can't differ.
ItemCount price() {
    return {ITEM_DIAMOND_ID, ixo.data->constants().ACTIVITY_CAT_HAND_BUY_COST_DIAMOND};
}

/// The fund: bought once, it pays diamonds at each of its levels.
class FinacialController : public ActivityTab {
public:
    explicit FinacialController(const TabOptions& options)
        : ActivityTab("View/ActivityUI/FinacialUI.csb", options),
          levels_(common::listIn<Payout>(get("centerNode"),
                                         sideways("View/ActivityUI/financial/LevelCell.csb"))) {
        levels_.fill = [this](View& cell, const Payout& payout, int) { fillLevel(cell, payout); };
        common::priceIn(get("price"), price());
        click("buyButton", [this] { buy(); });
    }

    void onEnter() override {
        redraw();
        ixo.evt->regist(this, ACTIVITY_NOTIFY, [this] { redraw(); });
        ixo.evt->regist(this, UPDATE_VIP, [this] { redraw(); });
    }

private:
    // Gives the list its rows anew, besides setting the buttons and the two texts; after a claim
    // only the cells need redrawing.
    void redraw() {
        get("buyButton").setVisible(!bought());
        get("gotButton").setVisible(bought());
        get<Label>("levelText").setText(std::to_string(ixo.user->leader.level));
        get<Label>("vipText").setText(
            ixo.text("activity.fund_vip_level", ixo.user->role.vip_level));
        const auto& payouts = conf().cathand_conf().cathand_desc();
        levels_.show({payouts.begin(), payouts.end()});
    }

    void fillLevel(View& cell, const Payout& payout) {
        const int64_t level = payout.level();
        cell.get<Sprite>("levelicon")
            .setPicture(formatText("View/ActivityUI/financial/finacial_img_level_{1}.png", level));
        cell.get<Label>("diamondText").setText(std::to_string(payout.diamond()));
        cell.get<Label>("tipText").setText(ixo.text("activity.fund_reach_level", level));

        // The record lists the conditions that are still to be claimed, so a level missing there
        // counts as paid out.
        const bool open = std::ranges::count(fund().chconds(), level, &Fund::Condition::level) > 0;
        const bool reached = level <= ixo.user->leader.level;
        // With a leader of level 30, a level 20 no longer listed shows "got", a listed 25 shows
        // "get", and a listed 35 shows the text with the level to reach.
        cell.get("got").setVisible(!open);
        cell.get("tipText").setVisible(open && !reached);
        cell.get("lit").setVisible(open && reached && bought());
        cell.get("get").setVisible(open && reached);
        // Before the fund is bought, a reached level has its button greyed but still tappable;
        // claim() then answers with a tip to join first.
        cell.get("get").setEffect(bought() ? std::nullopt : std::optional(Effect::Grey));
        cell.get("dot").setVisible(ixo.user->activity.getPointListInner(activity().id, level) > 0);
        // Takes the index and the level by value, so the handler doesn't lean on a row that
        // redraw() may replace.
        cell.click("get", [this, index = payout.index(), level] { claim(index, level); });
    }

    void buy() {
        // The VIP level is checked before the diamonds, so a player who lacks both is told of the
        // VIP level.
        if (ixo.user->role.vip_level < ixo.data->constants().ACTIVITY_CAT_HAND_BUY_VIPLV_LIMIT)
            return ixo.game->showTip(ixo.text("activity.fund_vip_too_low"));
        if (!common::checkPrice(price())) return;
        sendRequest("activity.cathand.buy", {}, {},
                    [self = shared(this)](const pb::ActvyCatHandBuyResp&) {
                        // Must come before redraw(), which reads the status through bought() to
                        // swap the buttons and light the reached levels.
                        editActivity().mutable_cat_hand()->set_status(BOUGHT);
                        ixo.user->activity.updatePointFlagFinacial(false);
                        self->showPoints();
                        self->redraw();
                    });
    }

    void claim(int64_t index, int64_t level) {
        if (!bought()) return ixo.game->showTip(ixo.text("activity.fund_join_first"));
        pb::ActvyCatHandRewardReq req;
        req.set_idx(index);
        sendRequest("activity.cathand.reward", req, {.rewards = true},
                    [self = shared(this), index, level](const pb::ActvyCatHandRewardResp&) {
                        // The fund's record goes by the payout's index, the red points by its
                        // level, so the claim carries both.
                        got_idx(*editActivity().mutable_cat_hand(), index);
                        ixo.user->activity.removePointListInner(self->activity().id, level);
                        self->removePoint();
                        self->levels_.redraw();
                    });
    }

    common::CellList<Payout>& levels_;
};

const TabKind finacial{activity_kind::FUND, tab<FinacialController>};

}  // namespace

}  // namespace game::activity
