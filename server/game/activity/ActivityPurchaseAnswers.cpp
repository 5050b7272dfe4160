// The activities that take diamonds or money: prayers, the fund, gifts and gift boxes.
#include <algorithm>

#include "app/config/Const.h"
#include "app/config/activity/ActivityKinds.h"
#include "app/config/activity/ActivityOffers.h"
#include "app/config/activity/ActivityRewards.h"
#include "app/config/activity/Activity_Cai.h"
#include "app/config/goods/ItemIds.h"
#include "app/model/activity/ActivityListData.h"
#include "app/model/activity/ActivityStates.h"
#include "proto/activity_offers.pb.h"
#include "server/game/Answers.h"
#include "server/game/Deeds.h"
#include "server/game/Dice.h"
#include "server/game/Hooks.h"
#include "server/game/Trade.h"
#include "server/game/activity/ActivityStates.h"
#include "server/game/activity/Offers.h"

namespace server {

namespace {

using namespace game::activity_kind;
using game::ITEM_DIAMOND_ID;
using Parts = pb::ActivityState;

int64_t vipLevel(const Role& role) { return role.data().vip_info().vip_level(); }

// ---- The god of wealth

void beginPrayers(Role&, Parts& state, int64_t activity) {
    state.mutable_cai_shen_dao()->set_activity_id(activity);
    // The level names the row of Activity_Cai that the next prayer uses, so the steps have to
    // start at row 1.
    state.mutable_cai_shen_dao()->set_level(1);
}

// Draws by weight: the roll loses one weight after another, and the entry that takes it below zero
// wins. With weights 30, 50, 20 and a roll of 45, the first leaves 15 and the second brings it to
// -35, so the second is returned. The 0 at the end is for a list where no entry does that.
int drawPercent(const std::vector<game::DrawReturn>& returns) {
    int weights = 0;
    for (const game::DrawReturn& each : returns) weights += each.weight;
    int roll = rollDice(weights);
    for (const game::DrawReturn& each : returns)
        if ((roll -= each.weight) < 0) return each.percent;
    return 0;
}

pb::CaiShenDaoPrayResp pray(Role& role) {
    requireRunning(role, GOD_OF_WEALTH);
    Parts::GodOfWealth& prayers = *activityState(role).mutable_cai_shen_dao();
    const auto* step = role.tables().find<game::Activity_CaiRow>(prayers.level());
    // The last step points to an index that has no row, and that is how the prayers come to an
    // end.
    require(step, "No prayers are left.");
    // Moved on before the state is copied into the reply, so the client sees the next step. `step`
    // still points to the row being played.
    prayers.set_level(step->Nex_Index);

    pb::CaiShenDaoPrayResp resp;
    *resp.mutable_cai_shen_dao() = prayers;
    Trade trade(role, resp);
    trade.take(ITEM_DIAMOND_ID, step->Grade);
    // The return includes the stake: at a Grade of 200 and 150 percent, 200 are taken and 300
    // given. It multiplies before dividing, as 150 / 100 alone would be cut to 1.
    trade.give(ITEM_DIAMOND_ID, step->Grade * drawPercent(step->RealGold) / 100);
    return resp;
}

// ---- The fund

void offerFund(Role& role, Parts& state, int64_t activity) {
    state.mutable_cat_hand()->set_activity_id(activity);
    for (const auto& row : role.tables().all<game::Activity_CatHandRow>()) {
        // The player gets a copy of the conditions of this activity alone. payOutFund() goes by
        // that copy when it decides what may be claimed.
        if (row.Activity_ID != activity) continue;
        Parts::CatHand::Condition& payout = *state.mutable_cat_hand()->add_chconds();
        payout.set_idx(row.Index);
        payout.set_level(row.Level);
    }
}

pb::ActvyCatHandBuyResp joinFund(Role& role) {
    requireRunning(role, FUND);
    const game::Const& constants = role.tables().constants();
    Parts::CatHand& fund = *activityState(role).mutable_cat_hand();
    // Status is 0 until the player joins and 1 afterwards, so the price is charged once in a run.
    require(!fund.status(), "You have joined the fund already.");
    require(vipLevel(role) >= constants.ACTIVITY_CAT_HAND_BUY_VIPLV_LIMIT,
            "Your VIP level is too low for the fund.");
    fund.set_status(1);

    pb::ActvyCatHandBuyResp resp;
    Trade(role, resp).take(ITEM_DIAMOND_ID, constants.ACTIVITY_CAT_HAND_BUY_COST_DIAMOND);
    return resp;
}

pb::ActvyCatHandRewardResp payOutFund(Role& role, const pb::ActvyCatHandRewardReq& req) {
    requireRunning(role, FUND);
    Parts::CatHand& fund = *activityState(role).mutable_cat_hand();
    require(fund.status(), "Join the fund first.");
    // An index that is not among the player's conditions gives end(), which must be ruled out
    // before the level is read.
    const auto open = std::ranges::find(fund.chconds(), req.idx(), &Parts::CatHand::Condition::idx);
    require(open != fund.chconds().end() && open->level() <= role.level(),
            "No such reward is waiting.");
    game::got_idx(fund, req.idx());

    pb::ActvyCatHandRewardResp resp;
    // The conditions were filled with index and level alone, so the amount comes from the table
    // under the same index.
    Trade(role, resp)
        .give(ITEM_DIAMOND_ID, role.tables().get<game::Activity_CatHandRow>(req.idx()).Diamond);
    return resp;
}

// ---- Gifts for VIPs

pb::ActvyVipGiftBuyResp buyGift(Role& role, const pb::ActvyVipGiftBuyReq& req) {
    const auto* gift = role.tables().find<game::Activity_VipGiftRow>(req.idx());
    // The gift must belong to the running activity, so an index from another one is refused just
    // like an unknown index.
    require(gift && gift->Activity_ID == requireRunning(role, VIP_GIFTS), "There is no such gift.");
    require(vipLevel(role) >= gift->VIP_Level, "Your VIP level is too low for this gift.");
    Parts::VipGift& bought = *activityState(role).mutable_vip_gift();
    game::buy(bought, req.idx());
    // The record is read back after buy(), when its count may equal Times but not pass it: with
    // Times at 3, a count of 3 goes through and 4 is refused.
    require(game::get_info(bought, req.idx())->cur_times() <= gift->Times,
            "You have bought all of these.");

    pb::ActvyVipGiftBuyResp resp;
    Trade trade(role, resp);
    trade.take(ITEM_DIAMOND_ID, gift->Real_Price);
    trade.give(gift->Reward);
    return resp;
}

// ---- Gift boxes

Parts::CashShop::Purchase& purchasesOf(Parts::CashShop& shop, int64_t box) {
    auto& all = *shop.mutable_buyrecord_list();
    const auto found = std::ranges::find(all, box, &Parts::CashShop::Purchase::shop_item_id);
    // A box without a record gets one here, with its times at 0, so calling this changes the shop
    // it is given.
    Parts::CashShop::Purchase& purchases = found == all.end() ? *all.Add() : *found;
    purchases.set_shop_item_id(box);
    return purchases;
}

pb::ActCheckCashShopBuyResp checkGiftBox(Role& role, const pb::ActCheckCashShopBuyReq& req) {
    // A Buy_Limit of 0 or less means no limit. With a limit of 2, one recorded purchase is still
    // allowed and two are at the limit.
    constexpr int ALLOWED = 0, AT_THE_LIMIT = 1, NOT_ON_SALE = 2;
    const int64_t activity = requireRunning(role, CASH_SHOP);
    const auto* box = role.tables().find<game::Cash_ShopRow>(req.shop_item_id());
    // A copy on purpose: purchasesOf() may add an empty record, and a mere check must not leave
    // that in the player's state.
    Parts::CashShop shop = activityState(role).cash_shop();

    pb::ActCheckCashShopBuyResp resp;
    // The box must also be the one giftBoxOf() finds for its recharge, because followRecharge()
    // will credit that one once the money has come in.
    if (req.activity_id() != activity || !box || box != giftBoxOf(role.world, box->Recharge_ID) ||
        vipLevel(role) < box->Vip)
        resp.set_errcode(NOT_ON_SALE);
    else if (box->Buy_Limit > 0 && purchasesOf(shop, box->ID).times() >= box->Buy_Limit)
        resp.set_errcode(AT_THE_LIMIT);
    else
        resp.set_errcode(ALLOWED);
    return resp;
}

void countGiftBox(Role& role, const game::Cash_ShopRow& box) {
    Parts::CashShop& shop = *activityState(role).mutable_cash_shop();
    Parts::CashShop::Purchase& purchases = purchasesOf(shop, box.ID);
    purchases.set_times(purchases.times() + 1);

    // Only the shop's part goes to the client, copied after the count was raised so that it shows
    // the new number.
    Parts changed;
    *changed.mutable_cash_shop() = shop;
    tellActivityState(role, std::move(changed));
}

void followRecharge(Role& role, const Deed& deed) {
    if (deed.kind != Deed::RECHARGE) return;
    // A recharge that belongs to no gift box on sale finds nothing here and is left alone.
    if (const auto* box = giftBoxOf(role.world, deed.target)) countGiftBox(role, *box);
}

// Prayers and the fund have a `begin` of their own because they need more than an id: a first
// step, and the list of conditions.
const ActivityKinds purchaseKinds{
    {.kind = GOD_OF_WEALTH, .clear = &Parts::clear_cai_shen_dao, .begin = beginPrayers},
    {.kind = FUND, .clear = &Parts::clear_cat_hand, .begin = offerFund},
    {.kind = VIP_GIFTS,
     .clear = &Parts::clear_vip_gift,
     .begin = withActivityId<&Parts::mutable_vip_gift>},
    {.kind = CASH_SHOP,
     .clear = &Parts::clear_cash_shop,
     .begin = withActivityId<&Parts::mutable_cash_shop>},
    {.kind = MYSTERY_BOXES,
     .clear = &Parts::clear_myst_box_shop,
     .begin = withActivityId<&Parts::mutable_myst_box_shop>},
};

// The answer to "activity.cashshop.buy" just says whether the box may be bought. The purchase is
// counted later, when the recharge is reported as a deed.
const Answers activityPurchaseAnswers{
    {"activity.godofwealth", pray},          {"activity.cathand.buy", joinFund},
    {"activity.cathand.reward", payOutFund}, {"activity.vipgift.buy", buyGift},
    {"activity.cashshop.buy", checkGiftBox},
};

const Hooks activityPurchaseHooks{OnDeed{followRecharge}};

}  // namespace

}  // namespace server
