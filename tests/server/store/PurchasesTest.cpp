#include "app/config/goods/ItemIds.h"
#include "app/config/store/CoinPurchaseRules.h"
#include "app/config/store/Spshop.h"
#include "proto/money.pb.h"
#include "server/Served.h"
#include "server/game/Trade.h"
#include "server/game/store/MysteryShop.h"
#include "server/game/store/Recharge.h"

namespace server {
namespace {

using Purchases = Served;

TEST_F(Purchases, CoinsComeAsTheirScreenHasPromisedToAVip) {
    Trade(ann).give({{game::ITEM_DIAMOND_ID, 1000}, {game::ITEM_VIP_SCORE_ID, 900}});
    pass(DAY);
    EXPECT_GT(ann.data().orun_touch().next_orun(), game::coinPurchase(world.tables, 0).Min);
    for (int times = 0; times < 3; ++times) {
        const int64_t promised = ann.data().orun_touch().next_orun(),
                      before = Trade(ann).has(game::ITEM_COIN_ID);
        ask<pb::OrunTouchResp>(session, "buy.zcoin", pb::OrunTouchReq());
        EXPECT_EQ(Trade(ann).has(game::ITEM_COIN_ID), before + promised);
    }
}

TEST_F(Purchases, WhatTheMysteryShopStillOwesComesByMail) {
    const auto& good = world.tables.all<game::Spshop_GoodRow>()[0];
    openMysteryShop(ann, good.ID);
    ann.data().mutable_spshop()->mutable_item_list(0)->set_flag(1);
    const int before = ann.data().mail_list().mail_size();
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
