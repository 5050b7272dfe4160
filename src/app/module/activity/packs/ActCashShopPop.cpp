/*
 * Shows one pack of the cash shop and starts its payment. `init` finds the pack by the shop item
 * id in the arguments and fills the view. The buy button first asks the server whether the
 * purchase is allowed, and the payment begins in the handler of that answer.
 */
#include "app/module/activity/packs/ActCashShopPop.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/manager/connection/CenterNotify.h"
#include "app/manager/requests/Request.h"
#include "app/model/goods/GoodsParsing.h"
#include "app/module/activity/ActivityTab.h"
#include "app/module/activity/Options.h"
#include "app/module/activity/packs/MoneyPacks.h"
#include "app/module/common/goods/MoneyText.h"
#include "app/module/common/goods/RewardGrid.h"
#include "engine/base/Errors.h"
#include "engine/text/Label.h"
#include "proto/activity_offers.pb.h"

namespace game::activity {

using namespace engine;

namespace {

/// An empty one for a pack that the activity doesn't have.
const MoneyPack& packOf(const CashShopOptions& options) {
    const auto& packs = confOf(options.act).cashshop_conf().itemcell_list();
    const auto pack = std::ranges::find(packs, options.value, &MoneyPack::shop_item_id);
    // The default instance lives as long as the program, so a reference to it can be returned just
    // like one into the configuration.
    return pack == packs.end() ? MoneyPack::default_instance() : *pack;
}

}  // namespace

void ActCashShopPop::init() {
    const MoneyPack& pack = packOf(arguments(ACTIVITY_CASH_SHOP));
    view().get<Label>("t_name").setText(nameOf(pack));
    view().get<Label>("t_limit").setText(limitOf(pack));
    view().get<Label>("t_vipscore").setText(ixo.text("activity.pack_vip_points", pack.vip_exp()));
    view().get<Label>("t_price").setText(common::moneyText(double(pack.price())));
    common::rewardsIn(view().get("n_tab"), iconsOf(parseRewards(pack.arcreward())), {.columns = 5});
    // The product id is copied into the handler, which so doesn't depend on the `pack` reference
    // after `init`.
    view().click("b_buy", [this, product = pack.recharge_id()] { buy(product); });
}

void ActCashShopPop::buy(int64_t product) {
    const CashShopOptions options = arguments(ACTIVITY_CASH_SHOP);
    pb::ActCheckCashShopBuyReq req;
    req.set_activity_id(options.act.id);
    req.set_shop_item_id(options.value);
    // Refusal codes 1 and 2 have their own messages; the remaining codes share one entry without a
    // text key.
    sendRequest("activity.cashshop.buy", req,
                {.refusals = {{1, "activity.pack_limit_reached"},
                              {2, "activity.pack_sold_out"},
                              {OTHER_CODES, {}}}},
                [self = shared(this), options, product](const pb::ActCheckCashShopBuyResp&) {
                    // The shop has to note its order before the payment starts, because it
                    // compares the later recharge result with that order. The options were copied
                    // for this handler, which runs after `buy` has returned.
                    callBack(options.ctl);
                    ixo.center->payments.pay(product);
                    self->closeSelf();
                });
}

}  // namespace game::activity
