/*
 * Sells the activity's offers for tokens, one at a time, in a list that runs sideways. The offers
 * come from the configuration and are given to the list once; what changes is the tokens held and
 * the purchases recorded in the shared activity state. Both are read afresh at each redraw, on
 * entering and after each purchase. A tap checks the time and the price before the request is
 * sent, and the answer updates the state that the redraw reads.
 */
#include <algorithm>

#include "app/Registry.h"
#include "app/config/activity/ActivityKinds.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Request.h"
#include "app/model/UserInfoCache.h"
#include "app/model/activity/ActivityParsing.h"
#include "app/model/goods/GoodsParsing.h"
#include "app/module/activity/ActivityTab.h"
#include "app/module/common/goods/Price.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/rulers/Options.h"
#include "proto/activity_offers.pb.h"

namespace game::activity {

using namespace engine;

namespace {

using Offer = pb::ActivityCell;

// The state has a record per offer index, and a missing one counts as nothing bought. A limit of 5
// with 2 bought leaves 3, and the result doesn't fall below 0.
int64_t purchasesLeft(const Offer& offer) {
    const auto& records = ixo.user->activity.state().duishop().limit();
    const auto record =
        std::ranges::find(records, offer.index(), &pb::ActivityState::Exchange::Limit::idx);
    return std::max<int64_t>(offer.limit() - (record == records.end() ? 0 : record->buy()), 0);
}

/// Into the places "coin_1" and "coin_2"; one without a token hides.
void showTokens(const View& view, const std::vector<ItemCount>& tokens, common::PriceLook look) {
    constexpr size_t PLACES = 2;
    for (size_t i = 0; i < PLACES; ++i) {
        Node& place = view.get("coin_" + std::to_string(i + 1));
        place.setVisible(i < tokens.size());
        // Visibility was just set from the size of the list, so this test also keeps the index in
        // range. With one token the second place is hidden; tokens after the second aren't shown.
        if (place.visible()) common::priceIn(place, tokens[i], look);
    }
}

/// The mascot's shop, which takes the tokens that stages drop meanwhile.
class TibboShopUIController : public ActivityTab {
public:
    explicit TibboShopUIController(const TabOptions& options)
        : ActivityTab("View/ActivityUI/TibboShop.csb", options),
          offers_(common::listIn<Offer>(get("list"),
                                        sidewaysToEnd("View/ActivityUI/tibboshop/GoodsCell.csb"))) {
        offers_.fill = [this](View& cell, const Offer& offer, int) { fillOffer(cell, offer); };
        const pb::ActivityConf::ExchangeShop& shop = conf().duishop_conf();
        offers_.show({shop.duishop().begin(), shop.duishop().end()});
        click("btn_help", [this] { ixo.game->openUI(common::TIBBO_SHOP_RULER, {activity()}); });
    }

    void onEnter() override {
        countDownToEnd("txt_timer");
        refresh();
    }

private:
    void refresh() {
        // Runs `fillOffer` again for the offers set in the constructor, since their counts and
        // prices depend on the state and the bag.
        offers_.redraw();
        std::vector<ItemCount> tokens;
        for (const int64_t id : conf().duishop_conf().showitems())
            tokens.push_back({id, common::held(id)});
        // These are amounts held rather than prices, so the warning look is turned off.
        showTokens(*this, tokens, {.warn = false});
    }

    void fillOffer(View& cell, const Offer& offer) {
        const std::vector<ItemCount> reward = parseRewards(offer),
                                     price = parseRewards(offer.price());
        // The cell shows the first reward alone. An offer without rewards gets an empty item, as
        // `front` on an empty vector is undefined.
        const ItemCount goods = reward.empty() ? ItemCount{} : reward.front();
        common::rewardIconIn(cell.get("icon"), {.data = iconOf(goods), .enableTipOnScreen = true});
        Label& name = cell.get<Label>("name");
        name.setText(common::itemName(goods.id));
        // Has to follow `setText`, because the width to fit depends on the text.
        common::shrinkTo(name, name.parent()->width());
        showTokens(cell, price, {});
        cell.get<Label>("hint_num").setText(std::to_string(purchasesLeft(offer)));
        ex::gray(cell.get("btn_ex"), purchasesLeft(offer) == 0);
        // The index and the price are captured by value, so the handler doesn't rely on the
        // `offer` reference after this call.
        cell.click("btn_ex",
                   [this, index = offer.index(), price] { onClickExchange(index, price); });
    }

    void onClickExchange(int64_t index, const std::vector<ItemCount>& price) {
        if (refusedAsOver()) return;
        if (!common::checkPrice(price, "common.too_few_materials")) return;
        pb::ActvyDuiReq req;
        req.set_idx(index);
        req.set_num(1);
        sendRequest("activity.exchange", req, {.rewards = true},
                    [self = shared(this)](const pb::ActvyDuiResp& resp) {
                        // The answer replaces the whole record of this shop, from which
                        // `purchasesLeft` counts, so it must be stored before the redraw. Without
                        // data the old record stays, and the redraw still shows the present
                        // tokens.
                        if (resp.has_data()) *editActivity().mutable_duishop() = resp.data();
                        self->refresh();
                    });
    }

    common::CellList<Offer>& offers_;
};

const TabKind tibboShop{activity_kind::MASCOT_SHOP, tab<TibboShopUIController>};

}  // namespace

}  // namespace game::activity
