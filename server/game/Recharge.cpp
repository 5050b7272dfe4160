/*
 * Hands a bought product to a role: the contents of a pack, or else diamonds, with VIP score on
 * top and a push that tells the client.
 */
#include "server/game/Recharge.h"

#include "app/config/ItemIds.h"
#include "app/config/RechargeRules.h"
#include "proto/money.pb.h"
#include "server/game/Deeds.h"
#include "server/game/Offers.h"
#include "server/game/Role.h"
#include "server/game/Trade.h"

namespace server {

void deliverRecharge(Role& role, int64_t product) {
    constexpr int DELIVERED = 1;
    const auto* row = role.tables().find<game::RechargeRow>(product);
    require(row, "There is no such product.");
    const int64_t diamonds = game::diamondsOf(*row);

    pb::RechargeNotify notify;
    notify.set_code(DELIVERED);
    notify.set_product(product);
    // The trade must be finished before the push, as telling serialises the message at once.
    Trade trade(role, notify);
    if (const auto pack = contentsOfPack(role.world, product))
        trade.give(*pack);
    else
        trade.give(game::ITEM_DIAMOND_ID, diamonds + row->Gift_Gold);
    // The free gift earns no score: 60 diamonds with a gift of 10 give 70 diamonds but 60 score.
    trade.give(game::ITEM_VIP_SCORE_ID, diamonds);
    role.tell("recharge.notify", notify);
    report(role, {Deed::RECHARGE, product, diamonds});
}

}  // namespace server
