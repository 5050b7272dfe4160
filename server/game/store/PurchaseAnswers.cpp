/*
 * Sells coins and stamina for diamonds, hands out free stamina at intervals, and answers recharges
 * and shares. Prices and yields depend on how many purchases the role has already made, so both
 * handlers work out the price from the saved counter before raising it. renewPurchases sets those
 * counters back to 0 for a new role and on each new day. Goods move through a Trade tied to the
 * answer, and purchases and shares are reported as deeds for other parts of the game to count.
 */
#include "app/config/goods/ItemIds.h"
#include "app/config/store/CoinPurchaseRules.h"
#include "app/config/store/StaminaPurchaseRules.h"
#include "engine/base/Random.h"
#include "proto/money.pb.h"
#include "proto/task.pb.h"
#include "server/game/Answers.h"
#include "server/game/Deeds.h"
#include "server/game/Hooks.h"
#include "server/game/Trade.h"
#include "server/game/roles/Stamina.h"
#include "server/game/store/Recharge.h"

namespace server {

namespace {

// ---- for diamonds

pb::OrunTouchResp buyCoins(Role& role, const pb::OrunTouchReq& req) {
    const game::Tables& tables = role.tables();
    pb::OrunTouch& orun = *role.data().mutable_orun_touch();
    const int64_t left = orun.max_times() - orun.cur_times();
    // A request for ten buys what is left if that is less: with 4 left it buys 4. Any other type
    // buys one.
    const int64_t times = std::min<int64_t>(left, req.type() == 10 ? 10 : 1);
    require(times > 0, "That was all for today.");

    pb::OrunTouchResp resp;
    Trade trade(role, resp);
    // Priced for the whole batch before the loop moves cur_times.
    trade.take(game::ITEM_DIAMOND_ID,
               game::coinPurchasePrice(tables, int(orun.cur_times()), int(times)));
    // The list then holds one entry for each purchase of this request.
    orun.clear_last_crit();
    int64_t coins = 0;
    for (int64_t i = 0; i < times; ++i) {
        // The counter rises inside the loop, so each purchase rolls between the limits of its own
        // row.
        const game::Buy_MoneyRow& purchase = game::coinPurchase(tables, int(orun.cur_times()));
        coins += engine::random(purchase.Min, purchase.Max);
        orun.set_cur_times(orun.cur_times() + 1);
        orun.add_last_crit(1);
    }
    const int64_t vipLevel = role.data().vip_info().vip_level();
    // The VIP bonus is worked out on the sum, not on each roll.
    trade.give(game::ITEM_COIN_ID, game::coinsWithVip(tables, vipLevel, coins));
    // Read after the loop, so it announces the least that the next purchase will bring.
    orun.set_next_orun(game::leastCoins(tables, vipLevel, int(orun.cur_times())));
    report(role, {.kind = Deed::COINS_BOUGHT, .count = times});
    *resp.mutable_orun() = orun;
    return resp;
}

pb::PhyPowerBuyResp buyStamina(Role& role, const pb::PhyPowerBuyReq& req) {
    const game::Tables& tables = role.tables();
    pb::PhyPower& stamina = *role.data().mutable_php();
    recoverStamina(role);

    pb::PhyPowerBuyResp resp;
    Trade trade(role, resp);
    // Type 0 asks for the free portion; a positive type is the number of purchases.
    if (req.type() == 0) {
        require(role.now() >= stamina.next_free_time(), "Come back later.");
        // The wait starts when the portion is taken, so portions left waiting don't pile up.
        stamina.set_next_free_time(role.now() + game::FREE_STAMINA_EVERY);
        trade.give(game::ITEM_PHYPOWER_ID, game::FREE_STAMINA);
    } else {
        const int64_t left = stamina.max_buy_times() - stamina.cur_buy_times();
        // Unlike coins, a request for more than is left is refused as a whole.
        require(req.type() > 0 && req.type() <= left, "That was all for today.");
        const auto purchase =
            game::staminaPurchase(tables, int(stamina.cur_buy_times()), int(req.type()));
        trade.take(game::ITEM_DIAMOND_ID, purchase.diamonds);
        trade.give(game::ITEM_PHYPOWER_ID, purchase.stamina);
        stamina.set_cur_buy_times(stamina.cur_buy_times() + req.type());
        report(role, {.kind = Deed::STAMINA_BOUGHT, .count = req.type()});
    }
    *resp.mutable_php() = stamina;
    return resp;
}

// The time of the next free stamina is left alone, so a new day doesn't shorten that wait.
void renewPurchases(Role& role) {
    const int64_t tomorrow = role.world.clock.today(DAY);
    pb::OrunTouch& orun = *role.data().mutable_orun_touch();
    orun.set_cur_times(0);
    orun.set_reset_time(tomorrow);
    orun.set_next_orun(game::leastCoins(role.tables(), role.data().vip_info().vip_level(), 0));
    role.data().mutable_php()->set_cur_buy_times(0);
    role.data().mutable_php()->set_buy_reset_time(tomorrow);
}

// ---- for money

pb::RechargeResp recharge(Role& role, const pb::RechargeReq& req) {
    constexpr int ACCEPTED = 1;
    // Refuses an unknown product itself, so the code below stands for a finished delivery.
    deliverRecharge(role, req.product());
    pb::RechargeResp resp;
    resp.set_code(ACCEPTED);
    return resp;
}

pb::TaskShareResp share(Role& role, const pb::TaskShareReq&) {
    // The deed is all that a share leaves behind here; any reward is up to whoever listens for it.
    report(role, {Deed::SHARE});
    return {};
}

const Answers purchaseAnswers{
    {"buy.zcoin", buyCoins},
    {"buy.phypower", buyStamina},
    {"inner.recharge", recharge},
    {"task.share", share},
};

const Hooks purchaseHooks{OnNewRole{renewPurchases}, OnNewDay{renewPurchases}};

}  // namespace

}  // namespace server
