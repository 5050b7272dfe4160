/*
 * Delivers a recharged product: its pack or its diamonds with a bonus, plus VIP score, then books
 * the purchase. The bonus comes from a running multiplier activity if one has purchases left,
 * otherwise from the product or from the plain pack of the same price. The purchase counts kept in
 * the role's recharge data decide whether a limited bonus still applies, so the bonus must be
 * worked out before the purchase is recorded. The client is told next, and the deed is reported
 * last.
 */
#include "server/game/store/Recharge.h"

#include <algorithm>

#include "app/config/activity/ActivityKinds.h"
#include "app/config/activity/ActivityOffers.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/store/RechargeRules.h"
#include "proto/money.pb.h"
#include "server/game/Deeds.h"
#include "server/game/Role.h"
#include "server/game/Trade.h"
#include "server/game/activity/ActivityList.h"
#include "server/game/activity/ActivityStates.h"
#include "server/game/activity/Offers.h"

namespace server {

namespace {

using namespace game::activity_kind;
using game::RechargeRow;
using State = pb::ActivityState;

// Two ways to count multiplied purchases: the first kind keeps one counter for all its products,
// the second one for each product. Their begin functions create the empty state that
// takeMultiplier counts in.
const ActivityKinds multipliedKinds{
    {.kind = MULTIPLIED_IN_ALL,
     .clear = &State::clear_recharge,
     .begin = [](Role&, State& state,
                 int64_t id) { state.mutable_recharge()->set_activity_id(id); }},
    {.kind = MULTIPLIED_EACH,
     .clear = &State::clear_all_recharge,
     .begin = [](Role&, State& state, int64_t) { state.mutable_all_recharge(); }},
};

/// The running activity of a kind, if it offers the product.
template <class Row>
const Row* offerOf(Role& role, int kind, int64_t product) {
    // Null when the running activity has no row of this type, which covers there being none.
    const Row* offer = role.tables().find<Row>(runningActivity(role.world, kind));
    return offer && std::ranges::count(offer->Product_ID, product) ? offer : nullptr;
}

/// Uses up one of an activity's multiplied purchases and gives its factor; 0 when none is left.
int takeMultiplier(Role& role, int64_t product) {
    State& state = activityState(role);
    // Holds just the part that changed, so the client isn't sent the whole activity state.
    State changed;
    int factor = 0;
    const auto take = [&](const game::Activity_MultChargeRow& offer, auto& made) {
        // Leaves factor at 0, which tells the caller that there is no multiplier.
        if (made.count() >= offer.Times) return;
        made.set_count(made.count() + 1);
        factor = offer.Mult;
    };
    // The activity that counts each product goes first. If it offers the product but its purchases
    // are used up, the other one isn't tried.
    if (auto* each = offerOf<game::Activity_AllMultRechargeRow>(role, MULTIPLIED_EACH, product)) {
        auto& all = *state.mutable_all_recharge()->mutable_rec_list();
        const auto found =
            std::ranges::find(all, product, &State::AllRecharge::Product::product_id);
        // The first purchase of a product adds its counter, starting from 0.
        auto& made = found == all.end() ? *all.Add() : *found;
        made.set_product_id(product);
        take(*each, made);
        *changed.mutable_all_recharge() = state.all_recharge();
    } else if (auto* any =
                   offerOf<game::Activity_MultChargeRow>(role, MULTIPLIED_IN_ALL, product)) {
        take(*any, *state.mutable_recharge());
        *changed.mutable_recharge() = state.recharge();
    }
    if (factor) tellActivityState(role, std::move(changed));
    return factor;
}

// Counts earlier purchases only, as the current one is recorded after the bonus is worked out.
int timesBought(const Role& role, int64_t product) {
    const auto& bought = role.data().recharge().products();
    const auto found = std::ranges::find(bought, product, &pb::Recharge::Product::product);
    return found == bought.end() ? 0 : int(found->total());
}

/// The diamonds on top. The money is paid, so a product whose bonus is used up isn't refused: it
/// has the bonus of the pack that the store sells at its price now.
int64_t takeBonus(Role& role, const RechargeRow& product) {
    // The multiplier replaces the usual gift. The caller adds the base diamonds itself, so factor
    // 3 on 60 gives 120 here and 180 in all.
    if (const int factor = takeMultiplier(role, product.RechargeID))
        return game::diamondsOf(product) * (factor - 1);
    const auto bought = [&](int64_t id) { return timesBought(role, id); };
    // A product without a limit keeps its own gift. One of Type 0 keeps it while bought fewer
    // times than its Limit: with a Limit of 1, just the first time.
    if (!product.Limit || (!product.Type && bought(product.RechargeID) < product.Limit))
        return product.Gift_Gold;
    const auto system =
        product.Android ? game::StoreSystem(product.Android) : game::StoreSystem::IOS;
    // Looks among the products the store would show this role now, given what it has bought, for
    // one of the same price. If there is none, the bonus is 0.
    const RechargeRow* plain =
        game::productOfPrice(game::storeProducts(role.tables(), system, bought), product.Amount);
    return plain ? plain->Gift_Gold : 0;
}

// Keeps two books: a running total for each product, which timesBought reads, and a dated list of
// single purchases, which the mystery shop's rules read.
void record(Role& role, const RechargeRow& product) {
    pb::Recharge& book = *role.data().mutable_recharge();
    auto& bought = *book.mutable_products();
    const auto found =
        std::ranges::find(bought, product.RechargeID, &pb::Recharge::Product::product);
    pb::Recharge::Product& counted = found == bought.end() ? *bought.Add() : *found;
    counted.set_product(product.RechargeID);
    counted.set_total(counted.total() + 1);
    counted.set_last_time(role.now());

    pb::Recharge::Record& entry = *book.add_records();
    entry.set_product(product.RechargeID);
    entry.set_amount(int64_t(product.Amount));
    // The base diamonds without the bonus, so gifts don't raise the sums of the shop's rules.
    entry.set_diamond(game::diamondsOf(product));
    entry.set_time(role.now());
}

}  // namespace

// Refuses an unknown product before anything is given or recorded.
void deliverRecharge(Role& role, int64_t product) {
    constexpr int DELIVERED = 1;
    const auto* row = role.tables().find<game::RechargeRow>(product);
    require(row, "There is no such product.");
    const int64_t diamonds = game::diamondsOf(*row);

    pb::RechargeNotify notify;
    notify.set_code(DELIVERED);
    notify.set_product(product);
    Trade trade(role, notify);
    // A product that is a pack gives its contents instead of diamonds. takeBonus isn't called
    // then, so no multiplied purchase is used up.
    if (const auto pack = contentsOfPack(role.world, product))
        trade.give(*pack);
    else
        trade.give(game::ITEM_DIAMOND_ID, diamonds + takeBonus(role, *row));
    // VIP score follows the base diamonds, for packs too; the bonus adds none.
    trade.give(game::ITEM_VIP_SCORE_ID, diamonds);
    // Must stay after takeBonus, or this purchase would already count against its own limit.
    record(role, *row);
    role.tell("recharge.notify", notify);
    // Reported once the purchase is in the books, so those who listen for the deed find it there.
    report(role, {Deed::RECHARGE, product, diamonds});
}

}  // namespace server
