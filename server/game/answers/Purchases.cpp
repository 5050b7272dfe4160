/*
 * Sells coins and stamina for diamonds, credits recharges and raises the VIP level that goes with
 * them. The handlers read prices and amounts from the tables, move goods through a Trade built on
 * the role's data and a message's rsync, and keep the day's counters in the role's data. A
 * recharge adds to the VIP score, and a new level leads on to allowPurchases and a notice with the
 * limits, two of which buyCoins and buyStamina check.
 */
#include "app/config/DailyPurchases.h"
#include "app/config/ItemIds.h"
#include "app/config/RechargeRules.h"
#include "app/config/VipRules.h"
#include "engine/base/Random.h"
#include "proto/money.pb.h"
#include "proto/task.pb.h"
#include "server/game/Answers.h"
#include "server/game/GameServer.h"
#include "server/game/Trade.h"
#include "server/game/World.h"

namespace server {

namespace {

// ---- for diamonds

/// What the n-th purchase of a day gives: the later ones are all like the last.
const game::Buy_MoneyRow& coinPurchase(const game::Tables& tables, int64_t made) {
    const auto& rows = tables.all<game::Buy_MoneyRow>();
    // With three rows, made = 0, 1, 2 picks rows 0, 1, 2, and made = 7 picks row 2 again. The
    // table must have a row, because size() - 1 would wrap around on an empty one.
    return rows[std::min(size_t(made), rows.size() - 1)];
}

pb::OrunTouchResp buyCoins(Session& session, const pb::OrunTouchReq& req) {
    const game::Tables& tables = session.server.tables;
    pb::RoleData& role = session.role().data;
    pb::OrunTouch& orun = *role.mutable_orun_touch();
    const int64_t left = orun.max_times() - orun.cur_times();
    // Type 10 asks for ten at once but shrinks to what is left: with 4 left it buys 4. Every other
    // type buys one.
    const int64_t times = std::min<int64_t>(left, req.type() == 10 ? 10 : 1);
    if (times <= 0) throw Refused{"That was all for today."};

    pb::OrunTouchResp resp;
    Trade trade(tables, role, *resp.mutable_rsync());
    // The price covers the whole batch and starts from the old count, so it has to be worked out
    // before the loop raises cur_times.
    trade.take(game::ITEM_DIAMOND_ID,
               game::coinPurchasePrice(tables, int(orun.cur_times()), int(times)));
    orun.clear_last_crit();
    int64_t coins = 0;
    for (int64_t i = 0; i < times; ++i) {
        // The row is looked up anew on each pass, since cur_times has moved on and a later
        // purchase may have another range.
        const game::Buy_MoneyRow& purchase = coinPurchase(tables, orun.cur_times());
        coins += engine::random(purchase.Min, purchase.Max);
        orun.set_cur_times(orun.cur_times() + 1);
        orun.add_last_crit(1);
    }
    trade.give(game::ITEM_COIN_ID, coins);
    // Announces the least that the next purchase would give. After the last one of the day this
    // still finds a row, thanks to the clamp in coinPurchase.
    orun.set_next_orun(coinPurchase(tables, orun.cur_times()).Min);
    *resp.mutable_orun() = orun;
    return resp;
}

pb::PhyPowerBuyResp buyStamina(Session& session, const pb::PhyPowerBuyReq& req) {
    constexpr int64_t GIFT = 50, PAUSE = 3 * 3600;
    const game::Tables& tables = session.server.tables;
    pb::RoleData& role = session.role().data;
    pb::PhyPower& stamina = *role.mutable_php();
    recover(stamina, session.server.clock.now());

    pb::PhyPowerBuyResp resp;
    Trade trade(tables, role, *resp.mutable_rsync());
    if (req.type() == 0) {
        if (session.server.clock.now() < stamina.next_free_time())
            throw Refused{"Come back later."};
        // The pause counts from the moment of taking the gift, so gifts don't pile up while the
        // player is away.
        stamina.set_next_free_time(session.server.clock.now() + PAUSE);
        trade.give(game::ITEM_PHYPOWER_ID, GIFT);
    } else {
        const int64_t left = stamina.max_buy_times() - stamina.cur_buy_times();
        // Here the type is the number of purchases. With 5 allowed and 3 made, 2 pass and 3 are
        // refused. A negative number would slip under the upper limit, hence its own test.
        if (req.type() < 0 || req.type() > left) throw Refused{"That was all for today."};
        const auto purchase =
            game::staminaPurchase(tables, int(stamina.cur_buy_times()), int(req.type()));
        trade.take(game::ITEM_DIAMOND_ID, purchase.diamonds);
        trade.give(game::ITEM_PHYPOWER_ID, purchase.stamina);
        stamina.set_cur_buy_times(stamina.cur_buy_times() + req.type());
    }
    *resp.mutable_php() = stamina;
    return resp;
}

// ---- for money

/// Purchases raise the VIP level, and with it what can be bought in a day.
void raiseVip(Session& session, int64_t score) {
    const game::Tables& tables = session.server.tables;
    pb::RoleData& role = session.role().data;
    pb::VipInfo& vip = *role.mutable_vip_info();
    vip.set_vip_score(vip.vip_score() + score);
    const int64_t before = vip.vip_level();
    // One large purchase can climb several levels: if the next two need 100 and 500, a score of
    // 600 passes both. The climb ends at a missing row, an empty RECHARGE or a threshold above the
    // score.
    while (const auto* next = tables.find<game::VIPRow>(vip.vip_level() + 1)) {
        if (next->RECHARGE.empty() || next->RECHARGE.front() > vip.vip_score()) break;
        vip.set_vip_level(next->VIPLV);
    }
    if (vip.vip_level() == before) return;
    // Must run before the notice is filled, which copies the limits out of the role's data.
    allowPurchases(tables, role);
    pb::VIPLevelUpNotify notify;
    notify.set_levels(vip.vip_level() - before);
    notify.mutable_rsync()->set_php_max_times(role.php().max_buy_times());
    notify.mutable_rsync()->set_orun_max_times(role.orun_touch().max_times());
    notify.mutable_rsync()->set_relic_max_times(role.pve().relic_list().reset_limit());
    *notify.mutable_vip_info() = vip;
    session.tell("vip.levelup.notify", notify);
}

pb::RechargeResp recharge(Session& session, const pb::RechargeReq& req) {
    constexpr int ACCEPTED = 1, DELIVERED = 1;
    const game::Tables& tables = session.server.tables;
    const auto* product = tables.find<game::RechargeRow>(req.product());
    if (!product) throw Refused{"There is no such product."};
    const int64_t diamonds = game::diamondsOf(*product);

    pb::RechargeNotify notify;
    notify.set_code(DELIVERED);
    notify.set_product(product->RechargeID);
    // The diamonds travel in the notice's rsync, not in the response, which carries just a code.
    Trade(tables, session.role().data, *notify.mutable_rsync())
        .give(game::ITEM_DIAMOND_ID, diamonds + product->Gift_Gold);
    session.tell("recharge.notify", notify);
    // The gift doesn't count towards VIP: a product of 60 diamonds with a gift of 6 gives 66 but
    // adds 60 to the score.
    raiseVip(session, diamonds);

    pb::RechargeResp resp;
    resp.set_code(ACCEPTED);
    return resp;
}

const Answers purchaseAnswers{
    {"buy.zcoin", buyCoins},
    {"buy.phypower", buyStamina},
    {"inner.recharge", recharge},
    {"task.share", [](Session&, const pb::TaskShareReq&) { return pb::TaskShareResp(); }},
};

}  // namespace

}  // namespace server
