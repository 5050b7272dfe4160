/*
 * Takes items, equipment and cards from the role through a single trade, adds up their configured
 * prices and pays the sum in coins at the end.
 */
#include "app/config/goods/ItemIds.h"
#include "app/config/goods/SaleRules.h"
#include "proto/sync.pb.h"
#include "server/game/Answers.h"
#include "server/game/Trade.h"

namespace server {

namespace {

pb::ItemSellResp sell(Role& role, const pb::ItemSellReq& req) {
    require(req.items_size() + req.equip_guids_size() + req.card_guids_size() > 0,
            "Say what to sell.");
    const auto configOf = [&](int64_t id) { return game::getItemConfig(role.tables(), id); };
    pb::ItemSellResp resp;
    Trade trade(role, resp);
    int64_t coins = 0;
    for (const pb::Item& item : req.items()) {
        require(isForSale(configOf(item.id())), "Nobody buys that.");
        // A negative number would lower the sum and must not reach the trade.
        require(item.num() > 0, "Say how many to sell.");
        trade.take(item.id(), item.num());
        coins += configOf(item.id()).price() * item.num();
    }
    for (const int64_t guid : req.equip_guids()) {
        const pb::Equip equip = trade.takeEquip(guid);
        coins += configOf(equip.id()).price();
        // The cards inside a sold piece aren't paid for; the reply names them as unloaded, leaving
        // out guids of 0.
        for (const int64_t card : equip.data().card_uids())
            if (card) resp.add_equip_unload_card_guids(card);
    }
    for (const int64_t guid : req.card_guids())
        coins += configOf(trade.takeCard(guid).id()).price();
    // Paid in one sum after everything has been taken, so a refusal on the way comes before any
    // coins are given.
    trade.give(game::ITEM_COIN_ID, coins);
    return resp;
}

const Answers saleAnswers{{"item.sale", sell}};

}  // namespace

}  // namespace server
