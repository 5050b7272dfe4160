/*
 * Buys from the score shop and checks its shelves, limits, timers and refetching. The fixture
 * enters with a prepared role; a test then gives tokens and may call stock to replace the server's
 * goods, which has to happen before openShop, since opening the shop asks for them.
 */
#include "app/module/common/goods/Price.h"
#include "app/module/goods/summon/Luck.h"
#include "proto/summon.pb.h"
#include "server/game/Answers.h"

namespace game::summon {
namespace {

using common::held;

class ScoreShop : public WithLuck<Play> {
protected:
    ScoreShop() { enterWithMoney(); }

    void openShop() {
        open(SUMMON_SCORE_SHOP, {Jifen_ShopRow::EQUIPMENT});
        settle();
    }
    /// Hands out this reply in place of the server's own goods.
    void stock(const pb::JiFenShopGetResp& resp) {
        // The reply is captured by value because the handler outlives the caller's argument, which
        // may be a temporary.
        server.answerWith(
            {{"summon.shop.get",
              [resp](const server::Role&, const pb::JiFenShopGetReq&) { return resp; }}});
    }
    static pb::JiFenShop::Good& addGood(pb::JiFenShopGetResp& resp, int idx, int flag) {
        // The good lives inside resp, so the returned reference is valid only as long as that
        // message.
        pb::JiFenShop::Good& good = *resp.mutable_shop()->add_shop_items();
        good.set_idx(idx);
        good.set_flag(flag);
        good.set_price(100);
        good.mutable_item()->set_id(WHETSTONE);
        good.mutable_item()->set_num(1);
        return good;
    }
};

TEST_F(ScoreShop, ALimitedGoodSellsOutAndStaysSo) {
    constexpr int64_t HAMMER = 164010032;
    give(TOKEN, 20'000);
    openShop();
    tap("cell_1.btn_buy");
    tap("btn_plus");
    // A refused purchase must leave the dialog usable with its chosen amount: the next tap buys
    // the two at 125 each, 20'000 - 250 = 19750.
    refuse("summon.shop.buy");
    tap("btn_buy");
    ixo.game->hideMsg();
    mend();
    tap("btn_buy");
    wait(2s);
    back();
    EXPECT_EQ(text("cell_1.left"), "Left: 98/100");
    EXPECT_TRUE(says("19750"));

    tap("cell_1.btn_buy");
    // The limit decides here: 98 are left, while 19750 tokens would pay for 158.
    tap("btn_max");
    tap("btn_buy");
    wait(2s);
    back();
    EXPECT_EQ(held(HAMMER), 100);
    // The number left was kept up to date without asking for the goods again.
    EXPECT_EQ(timesAsked("summon.shop.get"), 1);
    picture("sold");

    tap("SummonScoreShop.btn_close");
    openShop();
    EXPECT_TRUE(shows("cell_1.sold") && !shows("cell_1.recommended"));
    EXPECT_FALSE(node("cell_1.btn_buy").bright());
}

TEST_F(ScoreShop, GoodsStandByFlagAndNoMoreIsOfferedThanCanBeHad) {
    pb::JiFenShopGetResp resp;
    // Goods are ordered by flag and then by idx, so this one comes third, behind idx 3 and idx 7.
    // Its price is one token more than the player has.
    addGood(resp, 5, 2).set_price(251);
    addGood(resp, 7, 1);
    pb::JiFenShop::Good& nearlyGone = addGood(resp, 3, 1);
    nearlyGone.set_buy_limit(5);
    nearlyGone.set_buy_times(4);
    stock(resp);
    give(TOKEN, 250);
    openShop();
    // Cell 1 has 5 - 4 = 1 left although 250 tokens would buy two. Cell 2 has no limit, so 250 /
    // 100 gives 2.
    for (const auto& [cell, most] : {std::pair{"cell_1.btn_buy", "1"}, {"cell_2.btn_buy", "2"}}) {
        tap(cell);
        tap("btn_max");
        EXPECT_EQ(text("amount"), most);
        back();
    }
    tap("cell_3.btn_buy");
    EXPECT_TRUE(says("You can't afford that."));
}

TEST_F(ScoreShop, ItFetchesAgainWhenTheFirstGoodEnds) {
    openShop();
    wait(2s);
    EXPECT_THAT(text("timer"), testing::StartsWith("New goods in 04d 09h 59m"));
    skip(5 * 24h);
    wait(2s);
    EXPECT_EQ(text("timer"), ixo.text("summon.shop_tokens_note"));
    EXPECT_FALSE(shows("cell_1.left"));
}

TEST_F(ScoreShop, AGoodThatStaysExpiredIsAskedForEveryOtherSecond) {
    pb::JiFenShopGetResp resp;
    addGood(resp, 1, 1).set_expire_time(ixo.time->serverTime().seconds + 3600);
    // This time is long past, and the stocked reply repeats it with every fetch.
    addGood(resp, 2, 1).set_expire_time(5);
    stock(resp);
    openShop();
    wait(7s);
    // One request at the opening and one every two seconds make about four in seven seconds; one
    // more or less is allowed for timing.
    EXPECT_THAT(timesAsked("summon.shop.get"), testing::AllOf(testing::Ge(3), testing::Le(5)));
}

TEST_F(ScoreShop, WithoutGoodsTheShelvesAreBareAndAnUnknownShopCloses) {
    stock({});
    openShop();
    EXPECT_TRUE(says("The shelves are bare."));
    picture("bare");
    back();

    // The error has to be announced before the opening that logs it.
    expectLogged("invalid shop type");
    ixo.game->openUI(SUMMON_SCORE_SHOP, {Jifen_ShopRow::Shop(4)});
    wait(1.5s);
    EXPECT_FALSE(shows(SUMMON_SCORE_SHOP));
}

}  // namespace
}  // namespace game::summon
