/*
 * Two popups ask for confirmation of an exchange and share a base that draws the costs and the
 * goods and wires the buttons. Each reads its goods from its arguments, both in `init` for drawing
 * and in `exchange` for the request. When the server has agreed, they first bring the local
 * activity state up to date, then inform other code, and close last.
 */
#include "app/module/activity/exchange/ExchangePops.h"

#include "app/Registry.h"
#include "app/config/activity/ActivityExchange.h"
#include "app/config/table/Tables.h"
#include "app/events/ActivityEvents.h"
#include "app/events/EventManager.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Request.h"
#include "app/model/UserInfoCache.h"
#include "app/model/activity/ActivityParsing.h"
#include "app/module/activity/Options.h"
#include "app/module/common/goods/RewardGrid.h"
#include "app/module/goods/summon/Options.h"
#include "app/services/PointUtils.h"
#include "engine/base/Errors.h"
#include "engine/text/Label.h"
#include "proto/activity_offers.pb.h"

namespace game::activity {

using namespace engine;

namespace {

// Serves both price tables; a row type needs a `props` list of items and must be found by the id
// of the goods.
template <class Row>
std::vector<ItemCount> propsOf(int64_t goods) {
    const Row* row = ixo.data->find<Row>(goods);
    return row ? row->props : std::vector<ItemCount>();
}

}  // namespace

std::vector<ItemCount> priceOfCard(int64_t card) { return propsOf<Activity_CardDuiRow>(card); }
std::vector<ItemCount> priceOfPiece(int64_t item) { return propsOf<Activity_ChuiDuiRow>(item); }

void ExchangePop::viewDidLoad() {
    view().click("b_cancle", [this] { closeSelf(); });
    view().click("b_ok", [this] { exchange(); });
}

void ExchangePop::showExchange(std::vector<ItemCount> priceOfOne, const ItemCount& goods) {
    // The prices are for one of the goods and are multiplied in the function's own copy: for 4
    // goods, a price of 2 and 3 materials shows as 8 and 12.
    for (ItemCount& part : priceOfOne) part.count *= goods.count;
    common::rewardsIn(view().get("costs"), iconsOf(priceOfOne),
                      {.icon = {.enableTipOnIcon = true}});
    common::itemIconIn(view().get("n_card"), {.data = iconOf(goods), .enableTipOnIcon = true});
    view().get<Label>("t_name").setText(common::itemName(goods.id));
}

// ---- a card ------------------------------------------------------------------------------------

void ActCardExchangePop::init() {
    const int64_t card = arguments(ACTIVITY_CARD_EX).value;
    showExchange(priceOfCard(card), {card, 1});
}

void ActCardExchangePop::exchange() {
    const int64_t card = arguments(ACTIVITY_CARD_EX).value;
    pb::ActCardExchangeReq req;
    req.set_cardid(card);
    sendRequest("odincard.exchange", req, {},
                [self = shared(this), card](const pb::ActCardExchangeResp& resp) {
                    // The server's count replaces the local one before the event goes out, so
                    // listeners that read the activity state find the new value.
                    editActivity().mutable_card_exchange()->set_use_times(resp.use_times());
                    ixo.evt->post(EXCHANGE_CARD_SUCCESS, {resp.use_times()});
                    ixo.user->activity.updatePointCardEx(true);
                    ixo.point->updateActivityFlag();
                    ixo.game->openUI(summon::SUMMON_SHOW_CARD2, {card});
                    self->close();
                });
}

// ---- pieces of the limited exchange ------------------------------------------------------------

void LimitExchangePopController::init() {
    const ItemCount& goods = arguments(ACTIVITY_LIMIT_EX_POP).value;
    showExchange(priceOfPiece(goods.id), goods);
}

void LimitExchangePopController::exchange() {
    // Copied, because the answer arrives later and its handler needs the same count and callback
    // that the request was made with.
    const LimitExOptions options = arguments(ACTIVITY_LIMIT_EX_POP);
    pb::ActTimeLimitExchgReq req;
    req.set_id(options.value.id);
    req.set_count(options.value.count);
    sendRequest("activity.limitex", req, {.rewards = true},
                [self = shared(this), options](const pb::ActTimeLimitExchgResp&) {
                    // Nothing is read from the answer, so the count asked for is added to the
                    // local counter: 3 made and 2 more give 5. This must precede the callback,
                    // since the tab then works out the remaining exchanges from this counter.
                    pb::ActivityState::Counter& made = *editActivity().mutable_time_limit_exchg();
                    made.set_count(made.count() + options.value.count);
                    callBack(options.cb);
                    self->close();
                });
}

}  // namespace game::activity
