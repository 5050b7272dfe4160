/*
 * Shows the recharge offer as a list of tiers or as a single panel, and lets the player claim what
 * is earned. fetch() asks the server, fetched() stores the reply and refresh() draws it. The tiers
 * with their rewards live in this controller, while the progress and the state of each tier live
 * in the player's shared shop data; the two are matched by index. A claim updates only the shared
 * data and then draws again.
 */
#include "app/module/store/mysteryshop/MysteryShopController.h"

#include "app/Registry.h"
#include "app/events/EventManager.h"
#include "app/events/PlayerEvents.h"
#include "app/events/StoreEvents.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Request.h"
#include "app/model/UserInfoCache.h"
#include "app/model/goods/ShopParsing.h"
#include "app/model/store/MysteryShop.h"
#include "app/module/common/controls/Claim.h"
#include "app/module/common/controls/Countdown.h"
#include "app/module/common/goods/RewardGrid.h"
#include "app/module/common/lists/EmptyNotice.h"
#include "app/module/store/vip/Options.h"
#include "proto/vip.pb.h"

namespace game::mysteryshop {

using namespace engine;

namespace {

MysteryShop& shop() { return ixo.user->mysteryshop; }

/// Null when the server has told nothing of the tier.
const MysteryShop::Offer* stateOf(int index) {
    const auto& states = shop().data.item_list;
    // A negative index turns into a huge number in the cast, so one comparison covers both ends.
    return size_t(index) < states.size() ? &states[size_t(index)] : nullptr;
}

// A template because the replies to fetching and to claiming both carry this field. A reply
// without it leaves the known state as it was.
template <class Reply>
void takeState(const Reply& resp) {
    if (resp.has_spshop()) shop().data = parseMysteryshop(resp.spshop());
}

}  // namespace

void MysteryShopController::viewDidLoad() {
    view().click("btn_close", [this] { popSelf(false); });
    list_ = &common::listIn<Tier>(view().get("list"),
                                  {.layout = "View/MysteryShop/RewardCell.csb", .sideways = true});
    list_->fill = [this](View& cell, const Tier& tier, int index) { fill(cell, tier, index); };
    // Made once and kept, since refresh() fills the same panel again each time.
    single_ = make<View>("View/MysteryShop/SingleReward.csb");
    view().get("single").add(single_);
}

void MysteryShopController::init() {
    // Starts from the stop time already known; refresh() sets the countdown again when the reply
    // has brought a newer one.
    updateCountdown();
    fetch();
}

void MysteryShopController::onEnter() {
    // A recharge may open tiers. A reconnection changes the money as well.
    ixo.evt->regist(this, UPDATE_MONEY, [this] { fetch(); });
    ixo.evt->regist(this, MYSTERYSHOP_ACTIVE_CHANGE, [this] {
        if (!shop().isActive()) close();
    });
}

void MysteryShopController::fetch() {
    // The callback holds a shared pointer, so the controller still exists when the reply comes,
    // even if the screen has been closed meanwhile.
    sendRequest("mysteryshop.get", pb::GetSpShopReq(), {},
                [self = shared(this)](const pb::GetSpShopResp& resp) { self->fetched(resp); });
}

// Takes the shared state first, because the cells drawn by refresh() read it. The tiers are
// rebuilt from nothing, so fetching again does not double them.
void MysteryShopController::fetched(const pb::GetSpShopResp& resp) {
    takeState(resp);
    tiers_.clear();
    for (int i = 0; i < resp.reward_list_size(); ++i) {
        Tier& tier = tiers_.emplace_back();
        // With fewer limits than reward lists, the surplus tiers keep the threshold 0.
        if (i < resp.limit_size()) tier.threshold = resp.limit(i);
        for (const pb::Item& item : resp.reward_list(i).item_list())
            tier.rewards.push_back(iconOf(ItemCount{item.id(), item.num()}));
    }
    type_ = resp.type();
    expensive_ = resp.expensive() == 1;
    refresh();
}

void MysteryShopController::refresh() {
    Node &list = view().get("list"), &single = view().get("single");
    // Another type leaves both panels as they are; if neither is visible, the offer gives way to
    // the notice that the shop is away.
    if (type_ == SEVERAL || type_ == SINGLE) {
        list.setVisible(type_ == SEVERAL);
        single.setVisible(type_ == SINGLE);
    }
    if (type_ == SEVERAL) list_->update(tiers_);
    // Without tiers the panel is filled from an empty one, with threshold 0 and no rewards, as
    // front() must not be called on an empty vector.
    if (type_ == SINGLE) fill(*single_, tiers_.empty() ? Tier() : tiers_.front(), 0);
    const bool away = !list.visible() && !single.visible();
    view().get("offer").setVisible(!away);
    common::showEmptyNotice(view().get("counter"), away, ixo.text("mysteryshop.away"));
    updateCountdown();
    shop().checkEvent();
}

void MysteryShopController::updateCountdown() {
    // Outside the town no menu watches the offer's end.
    common::countDown(view().get("count_down"), {.until = ixo.time->toLocal(shop().data.stop_time),
                                                 .text = ixo.text("mysteryshop.gone_in") + " {1}",
                                                 .ended = [] { shop().checkEvent(); }});
}

void MysteryShopController::fill(View& cell, const Tier& tier, int index) {
    cell.get<Label>("title").setText(
        ixo.text(type_ == SEVERAL ? "mysteryshop.recharge_tier" : "mysteryshop.recharge_for_all",
                 tier.threshold));
    // Optional, as a layout may lack this label. With 300 recharged of 500 it reads "(300/500)".
    if (Label* progress = cell.find<Label>("progress"))
        progress->setText(formatText("({1}/{2})", shop().data.total_recharge, tier.threshold));
    common::rewardsIn(cell.get("icons"), tier.rewards, {.gap = 5});
    cell.get("limit").setVisible(expensive_);

    const MysteryShop::Offer* state = stateOf(index);
    using common::Claim;
    Button& button = cell.get<Button>("btn_lingqu");
    // Three cases: with no state both buttons are hidden, with flag unset only the recharge button
    // shows, and with flag set only the claim button does, marked as taken once get is set.
    button.setVisible(state && state->flag);
    showClaim(button, state && state->get ? Claim::TAKEN : Claim::WAITS);
    cell.get("btn_recharge").setVisible(state && !state->flag);
    cell.click("btn_lingqu", [this, index] { claim(index); });
    cell.click("btn_recharge", [] { ixo.game->openUI(vip::VIP_PAY); });
}

void MysteryShopController::claim(int index) {
    // A tier without a state or already claimed sends no request.
    if (const MysteryShop::Offer* state = stateOf(index); !state || state->get) return;
    pb::GetSpShopRewardReq req;
    // The server counts tiers from 1, the list from 0: the first cell sends 1.
    req.set_item_idx(index + 1);
    sendRequest("mysteryshop.linqu", req, {.rewards = true},
                [self = shared(this)](const pb::GetSpShopRewardResp& resp) {
                    takeState(resp);
                    self->refresh();
                });
}

}  // namespace game::mysteryshop
