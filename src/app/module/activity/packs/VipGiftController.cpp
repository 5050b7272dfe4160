/*
 * Shows packs for diamonds in a sideways list and sells those that the player's VIP level allows.
 * A cell is filled from the configured pack and the player's purchase record, so the same filling
 * serves the first drawing, activity notices, a new VIP level and a finished purchase. Buying
 * checks the price, sends the request, records the purchase in the local activity state and then
 * draws the cells again.
 */
#include "app/Registry.h"
#include "app/config/activity/ActivityKinds.h"
#include "app/config/goods/ItemIds.h"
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
#include "app/module/activity/ActivityTab.h"
#include "app/module/common/goods/Price.h"
#include "app/module/common/goods/RewardGrid.h"
#include "app/module/common/icons/Numbers.h"
#include "app/module/store/vip/Options.h"
#include "proto/activity_offers.pb.h"

namespace game::activity {

using namespace engine;

namespace {

using Pack = pb::ActivityCell;

// A pack without a record counts as never bought. With 3 times allowed and 3 used, 3 - 3 = 0 marks
// it as sold out.
int64_t packsLeft(const Pack& pack) {
    const auto* record = get_info(ixo.user->activity.state().vip_gift(), pack.index());
    return pack.times() - (record ? record->cur_times() : 0);
}

/// Packs for diamonds, each from a VIP level on.
class VipGiftController : public ActivityTab {
public:
    explicit VipGiftController(const TabOptions& options)
        : ActivityTab("View/ActivityUI/VipGiftUI.csb", options),
          packs_(common::listIn<Pack>(get("centerNode"),
                                      sideways("View/ActivityUI/gift/PackCell.csb"))),
          focus_(options.focus) {
        packs_.fill = [this](View& cell, const Pack& pack, int) { fillPack(cell, pack); };
    }

    void onEnter() override {
        countDownToEnd("timerText", "activity.rewards_end_in");
        redraw();
        // The list must have its packs before it can scroll to one, so this follows redraw(). The
        // events below don't scroll again.
        if (focus_) packs_.scrollTo(*focus_);
        ixo.evt->regist(this, ACTIVITY_NOTIFY, [this] { redraw(); });
        // Who has just paid for a level mustn't be asked to pay for it again.
        ixo.evt->regist(this, UPDATE_VIP, [this] { redraw(); });
    }

private:
    void redraw() {
        replace("vip", make<common::VipIcon>(common::VipOptions{ixo.user->role.vip_level, 1.2}));
        const auto& packs = conf().vipgift_conf().vipgift_desc();
        packs_.show({packs.begin(), packs.end()});
    }

    // The three states exclude each other. Take a pack from level 5 on that can be bought twice
    // and has been: at level 4 the pay button shows, and at level 5 the sold-out mark.
    void fillPack(View& cell, const Pack& pack) {
        const ItemCount price{ITEM_DIAMOND_ID, pack.real_price()};
        cell.replace("vip", make<common::VipIcon>(common::VipOptions{int(pack.vip_level())}));
        cell.get<Label>("price1Text").setText(std::to_string(pack.show_price()));
        common::priceIn(cell.get("price2Text"), price);
        common::fillRewardSlots(cell, "item_", iconsOf(itemToList(parseRewards(pack))));

        const bool allowed = ixo.user->role.vip_level >= pack.vip_level();
        // Below the level, the purchase record isn't looked at and the full number shows.
        const int64_t left = allowed ? packsLeft(pack) : pack.times();
        const bool soldOut = allowed && left <= 0;
        cell.get<Label>("numText").setText(ixo.text("activity.gifts_left", left));
        cell.get("numText").setVisible(!soldOut);
        cell.get("nonButton").setVisible(soldOut);
        cell.get("buyButton").setVisible(allowed && !soldOut);
        ex::set(cell.get("payButton"),
                op().visible(!allowed).str(ixo.text("activity.gift_needs_vip", pack.vip_level())));
        cell.click("payButton", [] { ixo.game->openUI(vip::VIP_PAY); });
        // The click comes long after this call, so it holds copies of the index and the price
        // instead of the reference to the pack.
        cell.click("buyButton", [this, index = pack.index(), price] { buyPack(index, price); });
    }

    void buyPack(int64_t index, const ItemCount& price) {
        if (!common::checkPrice(price)) return;
        pb::ActvyVipGiftBuyReq req;
        req.set_idx(index);
        sendRequest("activity.vipgift.buy", req, {.rewards = true},
                    [self = shared(this), index](const pb::ActvyVipGiftBuyResp&) {
                        // The purchase has to be recorded before the redraw, because packsLeft()
                        // works out the rest from that state.
                        buy(*editActivity().mutable_vip_gift(), index);
                        self->packs_.redraw();
                    });
    }

    common::CellList<Pack>& packs_;
    std::optional<int> focus_;
};

// The class is hidden in the unnamed namespace, and this object is what ties it to its activity
// kind.
const TabKind vipGifts{activity_kind::VIP_GIFTS, tab<VipGiftController>};

}  // namespace

}  // namespace game::activity
