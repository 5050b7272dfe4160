/*
 * Each test changes a player's data through trades, a request or a direct edit, lets time pass,
 * and reads the outcome back from that same data. One follows the coins promised for the next
 * touch, the other the mail about a mystery shop.
 */
#include "app/config/goods/ItemIds.h"
#include "app/config/store/Spshop.h"
#include "proto/money.pb.h"
#include "server/Served.h"
#include "server/game/Trade.h"
#include "server/game/store/MysteryShop.h"
#include "server/game/store/Recharge.h"

namespace server {
namespace {

using Purchases = Served;

TEST_F(Purchases, AVipIsPromisedHisOwnShareOfCoins) {
    // Multiplying before dividing keeps the integers exact: 25,000 * 140 / 100 = 35,000.
    constexpr int64_t LEAST = 25'000, AT_VIP_4 = LEAST * 140 / 100;
    const auto promised = [this] { return ann.data().orun_touch().next_orun(); };
    EXPECT_EQ(promised(), LEAST);
    Trade(ann).give({{game::ITEM_DIAMOND_ID, 1000}, {game::ITEM_VIP_SCORE_ID, 900}});
    EXPECT_EQ(promised(), AT_VIP_4);
    const int64_t before = Trade(ann).has(game::ITEM_COIN_ID);
    ask<pb::OrunTouchResp>(session, "buy.zcoin", pb::OrunTouchReq());
    // At least the promised amount has to arrive; a larger payout passes too.
    EXPECT_GE(Trade(ann).has(game::ITEM_COIN_ID), before + AT_VIP_4);
    EXPECT_EQ(promised(), AT_VIP_4);
    pass(DAY);
    EXPECT_EQ(promised(), AT_VIP_4);
}

TEST_F(Purchases, WhatTheMysteryShopStillOwesComesByMail) {
    const auto& good = world.tables.all<game::Spshop_GoodRow>()[0];
    openMysteryShop(ann, good.ID);
    ann.data().mutable_spshop()->mutable_item_list(0)->set_flag(1);
    const int before = ann.data().mail_list().mail_size();
    // This stops a minute before the shop's time is up, and the next step goes well past it. The
    // extra hour after that would expose a second letter, since the count must be exactly 1.
    pass(good.Last * HOUR - MINUTE);
    pass(2 * HOUR);
    pass(HOUR);
    std::vector<std::string> titles;
    for (int i = before; i < ann.data().mail_list().mail_size(); ++i)
        titles.push_back(ann.data().mail_list().mail(i).title());
    EXPECT_EQ(std::ranges::count(titles, "You left something in the shop"), 1);
}

}  // namespace
}  // namespace server
