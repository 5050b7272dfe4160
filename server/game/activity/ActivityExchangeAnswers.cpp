// The activities that exchange things: tokens, equipment, cards and materials.
#include <algorithm>

#include "app/config/activity/ActivityExchange.h"
#include "app/config/activity/ActivityKinds.h"
#include "app/config/goods/equip/Equip_Exchange.h"
#include "proto/activity_offers.pb.h"
#include "proto/server_offers.pb.h"
#include "server/game/Answers.h"
#include "server/game/Trade.h"
#include "server/game/activity/ActivityStates.h"

namespace server {

namespace {

using namespace game::activity_kind;
using Parts = pb::ActivityState;

constexpr const char* NO_OFFER = "There is no such offer.";
constexpr const char* NONE_LEFT = "No exchanges are left.";

// Times must be above 0, which both callers check. Parts of 5 and 10 taken 3 times cost 15 and 30;
// if the second is refused, the transaction gives back the first.
void takeTimes(Trade& trade, const std::vector<game::ItemCount>& price, int64_t times) {
    for (const game::ItemCount& part : price) trade.take(part.id, part.count * times);
}

// ---- The mascot's shop

void openShop(Role& role, Parts& state, int64_t activity) {
    state.mutable_duishop()->set_activity_id(activity);
    // One limit for each offer of this activity, with nothing bought yet. These entries are also
    // what exchangeTokens accepts as offers.
    for (const auto& offer : role.tables().all<game::Activity_DuiShopRow>())
        if (offer.Activity_ID == activity)
            state.mutable_duishop()->add_limit()->set_idx(offer.Index);
}

pb::ActvyDuiResp exchangeTokens(Role& role, const pb::ActvyDuiReq& req) {
    requireRunning(role, MASCOT_SHOP);
    Parts::Exchange& shop = *activityState(role).mutable_duishop();
    // Looked up among the role's own limits and not in the table, which holds the offers of other
    // activities too.
    const auto bought =
        std::ranges::find(*shop.mutable_limit(), req.idx(), &Parts::Exchange::Limit::idx);
    // A count of 0 or less would pass the limit below, so it is refused here.
    require(bought != shop.mutable_limit()->end() && req.num() > 0, NO_OFFER);
    const auto& offer = role.tables().get<game::Activity_DuiShopRow>(req.idx());
    // With Times at 5 and 3 bought, 2 are left: a request for 2 passes and one for 3 is refused.
    require(req.num() <= offer.Times - bought->buy(), NONE_LEFT);
    // Raised before the shop is copied into the reply, so the client gets the new count. If the
    // price can't be paid, the refusal undoes this.
    bought->set_buy(bought->buy() + req.num());

    pb::ActvyDuiResp resp;
    *resp.mutable_data() = shop;
    Trade trade(role, resp);
    // Paid before the goods are given, so nobody can pay with what he is about to get.
    takeTimes(trade, offer.Price, req.num());
    trade.give(offer.Goods.id, offer.Goods.count * req.num());
    return resp;
}

// ---- Equipment

pb::ActEquipExchangeInfoResp countEquipExchanges(Role& role) {
    // The id of the running activity is also the key of the row that holds its limit.
    const int64_t activity = requireRunning(role, EQUIP_EXCHANGE);
    activityState(role);  // a new run begins its count here
    pb::ActEquipExchangeInfoResp resp;
    resp.mutable_data()->set_exchange_cnt(role.state<saved::EquipExchanges>().made());
    resp.mutable_data()->set_max_exchange_cnt(
        role.tables().get<game::Activity_EquipExchangeRow>(activity).TIME);
    return resp;
}

pb::ActEquipExchangeResp exchangeEquip(Role& role, const pb::ActEquipExchangeReq& req) {
    // Checks that the activity runs and begins a new run's count, so the number compared below is
    // never an old run's. The data is copied because the reply it comes from is gone after this
    // line.
    const auto counts = countEquipExchanges(role).data();
    require(counts.exchange_cnt() < counts.max_exchange_cnt(), NONE_LEFT);
    const auto* offer = role.tables().find<game::Equip_ExchangeRow>(req.id());
    require(offer, NO_OFFER);

    pb::ActEquipExchangeResp resp;
    resp.set_exchange_cnt(counts.exchange_cnt() + 1);
    role.state<saved::EquipExchanges>().set_made(resp.exchange_cnt());
    Trade trade(role, resp);
    const pb::Equip given = trade.takeEquip(req.equip_guid());
    // What the guid stands for is known only once the piece is out of the bag. A refusal here puts
    // it back and undoes the raised count.
    require(given.id() == offer->Red_Equip, NO_OFFER);
    // The cards in the piece come free, and the client is told their guids. A 0 names no card: 0,
    // 71, 0, 72 gives 71 and 72.
    for (const int64_t card : given.data().card_uids())
        if (card) resp.add_card_ids(card);
    trade.take(offer->Item);
    trade.give(offer->B_Equip);
    return resp;
}

// ---- Cards

void allowCards(Role& role, Parts& state, int64_t activity) {
    // Unlike the other exchanges, this one counts down: use_times is what is left. With Time at 3
    // it goes to 2, 1 and 0, and the fourth exchange is refused.
    state.mutable_card_exchange()->set_activity_id(activity);
    state.mutable_card_exchange()->set_use_times(
        role.tables().get<game::Activity_CardExchangeRow>(activity).Time);
}

pb::ActCardExchangeResp exchangeCard(Role& role, const pb::ActCardExchangeReq& req) {
    requireRunning(role, CARD_EXCHANGE);
    const auto* offer = role.tables().find<game::Activity_CardDuiRow>(req.cardid());
    require(offer, NO_OFFER);
    Parts::CardExchange& left = *activityState(role).mutable_card_exchange();
    require(left.use_times() > 0, NONE_LEFT);
    // Lowered before the reply reads it, so the client sees what is left after this exchange.
    left.set_use_times(left.use_times() - 1);

    pb::ActCardExchangeResp resp;
    resp.set_use_times(left.use_times());
    Trade trade(role, resp);
    trade.take(offer->props);
    trade.give(offer->CardID);
    return resp;
}

// ---- Materials

pb::ActTimeLimitExchgResp exchangeMaterials(Role& role, const pb::ActTimeLimitExchgReq& req) {
    const auto& limit =
        role.tables().get<game::Activity_ChuiExchangeRow>(requireRunning(role, LIMITED_EXCHANGE));
    const auto* offer = role.tables().find<game::Activity_ChuiDuiRow>(req.id());
    require(offer && req.count() > 0, NO_OFFER);
    // One counter for all offers together, where the mascot's shop has one for each. With Time at
    // 10 and 7 made, 3 more may be made, of whichever offer.
    Parts::Counter& made = *activityState(role).mutable_time_limit_exchg();
    require(req.count() <= limit.Time - made.count(), NONE_LEFT);
    made.set_count(made.count() + req.count());

    pb::ActTimeLimitExchgResp resp;
    Trade trade(role, resp);
    takeTimes(trade, offer->props, req.count());
    // The row's ID is itself the item that is given, one for each exchange.
    trade.give(offer->ID, req.count());
    return resp;
}

// The count of equipment exchanges lies in saved::EquipExchanges and not in Parts, so its clear
// has nothing to do and its begin empties the count for the new run.
const ActivityKinds exchangeKinds{
    {.kind = MASCOT_SHOP, .clear = &Parts::clear_duishop, .begin = openShop},
    {.kind = EQUIP_EXCHANGE,
     .clear = [](Parts&) {},
     .begin = [](Role& role, Parts&, int64_t) { role.state<saved::EquipExchanges>().Clear(); }},
    {.kind = CARD_EXCHANGE, .clear = &Parts::clear_card_exchange, .begin = allowCards},
    {.kind = LIMITED_EXCHANGE,
     .clear = &Parts::clear_time_limit_exchg,
     .begin = withActivityId<&Parts::mutable_time_limit_exchg>},
};

// A handler may refuse after it has already changed the role, because an answer runs as one
// transaction. countEquipExchanges serves as an answer and as the first step of exchangeEquip.
const Answers exchangeAnswers{
    {"activity.exchange", exchangeTokens},   {"odinshop.get", countEquipExchanges},
    {"odinshop.exchange", exchangeEquip},    {"odincard.exchange", exchangeCard},
    {"activity.limitex", exchangeMaterials},
};

}  // namespace

}  // namespace server
