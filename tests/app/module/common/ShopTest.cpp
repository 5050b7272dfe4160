/*
 * Plays through the currency shop against the test server: buying, refreshing, refusals, late
 * replies and the talking keeper. Opening the shop fetches its goods, tapping a slot opens the
 * purchase dialog on top, and the dialog sends the purchase. Tests set up purses, the clock or the
 * server's answers first, then compare the screen with what the role holds and with how often the
 * server was asked. Those request counts show which attempts were stopped before reaching the
 * server.
 */
#include "app/Play.h"
#include "app/config/goods/Item.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/goods/Shop_Currency.h"
#include "app/config/table/Tables.h"
#include "app/module/common/Options.h"
#include "app/module/common/goods/Price.h"
#include "app/module/common/icons/Icons.h"
#include "proto/shop.pb.h"
#include "server/game/Answers.h"
#include "server/game/GameServer.h"
#include "server/game/Role.h"

using namespace game;
using namespace game::common;

namespace {

constexpr int64_t TOWER_COIN = 163020001, CAKE = 161020007;

class CurrencyShop : public Play {
protected:
    void SetUp() override { enterAt(40); }
    void openShop(Shop_CurrencyRow::Shop type = Shop_CurrencyRow::TOWER) {
        open(SHOP, {type});
        // The goods come in a reply, so slots can be read only after this.
        settle();
    }
    static IconData goods(int slot) {
        return childOf<ItemIcon>(node("items." + std::to_string(slot) + ".icon"))->record();
    }
    static bool talks() { return !node("talk").children().empty(); }
    /// From now on every shop has these for 5 each, until 30 seconds from now.
    void stock(std::vector<int64_t> ids) {
        // The ids are copied into the answer, which runs long after this call returns. The time is
        // read there as well, so the 30 seconds start anew with each fetch.
        server.answerWith({{"shop.fetch", [ids](server::Role& role, const pb::ShopGetReq&) {
                                pb::ShopGetResp resp;
                                pb::Shop& shop = *resp.add_shops();
                                shop.set_next_free_fresh_time(role.now() + 30);
                                for (const int64_t id : ids) {
                                    pb::Shop::Cell& cell = *shop.add_shop_items();
                                    // The size is taken after adding, so positions count from 1
                                    // like the slots on the screen.
                                    cell.set_idx(shop.shop_items_size());
                                    cell.set_cost(5);
                                    cell.mutable_item()->set_id(id);
                                }
                                return resp;
                            }}});
    }
};

}  // namespace

TEST_F(CurrencyShop, EveryShopSellsOnceForItsOwnCurrency) {
    for (const Shop_CurrencyRow& shop : ixo.data->all<Shop_CurrencyRow>()) {
        SCOPED_TRACE(shop.Shop_ID);
        openShop(Shop_CurrencyRow::Shop(shop.Shop_ID));
        EXPECT_TRUE(shows("items.6"));
        const IconData offer = goods(1);
        const int64_t before = held(offer.id);
        // Sets the purse to an exact amount instead of adding to it: one short at first, then
        // seven over, which leaves the 7 checked below.
        have(shop.Currency, offer.cost - 1);
        tap("items.1");
        tap("Buy.buy");
        EXPECT_TRUE(tells("shop.cannot_afford"));

        have(shop.Currency, offer.cost + 7);
        // The dialog stayed open after the failed attempt, so the slot is not tapped again.
        tap("Buy.buy");
        ASSERT_TRUE(until([] { return !shows(BUY) && shows("ShowReward"); }));
        EXPECT_EQ(held(offer.id), before + *offer.num);
        EXPECT_EQ(text("lab_has"), "7");
        ixo.game->closeUI("ShowReward");
        wait(1s);

        tap("items.1");
        tap("Buy.buy");
        EXPECT_TRUE(tells("shop.already_bought"));
        // One purchase per shop reaches the server; being too poor or buying twice is settled
        // before that. The running total therefore equals the shop's id, which relies on the ids
        // running 1, 2, 3 in table order.
        EXPECT_EQ(timesAsked("shop.buy"), shop.Shop_ID);
        back();
        tap("Shop.btn_close");
        wait(3s);
    }
    openShop();
    // The mark comes back with a fresh fetch, so it does not depend on the screen that made the
    // purchase.
    EXPECT_TRUE(shows("items.1.sold"));
}

TEST_F(CurrencyShop, NewGoodsCostTwentyDiamondsEachTime) {
    openShop();
    // One short of three refreshes: 59 - 20 - 20 = 19. The price does not rise, and the third
    // attempt fails at once without asking for confirmation.
    have(ITEM_DIAMOND_ID, 59);
    for (int i = 0; i < 2; ++i) {
        EXPECT_EQ(text("lab_consume"), "20");
        tap("btn_refresh");
        EXPECT_TRUE(says("New goods for 20 diamonds?"));
        tap("btn_confirm");
    }
    EXPECT_EQ(held(ITEM_DIAMOND_ID), 19);
    tap("btn_refresh");
    EXPECT_TRUE(says("货币不足"));
    EXPECT_FALSE(shows(ALERT));
}

TEST_F(CurrencyShop, FetchesOnceWhenTheTimeIsUpAndAfterARefusalWhenItOpensAgain) {
    skipTo("17:59:50");
    openShop();
    wait(11s);
    // The second fetch comes once 18:00 has passed. The wait after it makes sure that the shop
    // does not go on asking.
    EXPECT_TRUE(until([&] { return timesAsked("shop.fetch") == 2; }, 11 * 60));
    wait(12s);
    EXPECT_EQ(timesAsked("shop.fetch"), 2);
    // Almost three hours remain, so the next goods are due at 21:00.
    EXPECT_THAT(text("lab_timer"), testing::StartsWith("New goods in 02:59:"));

    refuse("shop.fetch");
    skipTo("21:00:01");
    ASSERT_TRUE(until([] { return shows(MESSAGE); }));
    EXPECT_EQ(text("lab_timer"), ixo.text("shop.is_unpacking"));
    // The old goods stay on show when fetching new ones is refused.
    EXPECT_TRUE(shows("items.1"));
    mend();
    tap("btn_confirm");
    wait(12s);
    // The refused fetch was the third. The shop does not retry by itself, even though the server
    // would answer again; closing and opening it does.
    EXPECT_EQ(timesAsked("shop.fetch"), 3);
    tap("Shop.btn_close");
    openShop();
    // Just under twelve hours after 21:00, so the next goods come at nine in the morning.
    EXPECT_TRUE(says("New goods in 11:5"));
}

TEST_F(CurrencyShop, GoodsThatChangeBehindTheDialogAreNotBought) {
    have(TOWER_COIN, 100);
    stock({CAKE, CAKE});
    openShop();
    EXPECT_FALSE(shows("items.3"));
    tap("items.1");
    // The dialog is still open on the first cake. The next fetch puts another item into that slot
    // at the same cost of 5, so comparing position and price would not reveal the change.
    stock({ITEM_COIN_ID});
    // The new stock has a single item, so the second slot disappearing shows that it has arrived.
    ASSERT_TRUE(until([&] { return !shows("items.2"); }, 45 * 60));
    tap("Buy.buy");
    EXPECT_TRUE(says("The goods have just changed."));
    EXPECT_EQ(timesAsked("shop.buy"), 0);
}

TEST_F(CurrencyShop, ARefusalChangesNothingAndALateReplyStillDelivers) {
    have(TOWER_COIN, 9000);
    openShop();
    const IconData offer = goods(2);
    refuse("shop.buy");
    tap("items.2");
    tap("Buy.buy");
    EXPECT_TRUE(says("Not now."));
    EXPECT_FALSE(shows("items.2.sold"));
    tap("btn_confirm");

    mend();
    delay("shop.buy", 3s);
    // The dialog outlived the refusal and can be used again at once.
    tap("Buy.buy");
    // Both screens are gone before the reply arrives. Goods and payment must still reach the role,
    // and nothing in the reply may depend on an open screen. The cost is missing once, so the
    // refused attempt took nothing.
    ixo.game->closeUI(BUY);
    ixo.game->closeUI(SHOP);
    wait(4s);
    EXPECT_EQ(held(offer.id), *offer.num);
    EXPECT_EQ(held(TOWER_COIN), 9000 - offer.cost);
}

TEST_F(CurrencyShop, TheKeeperGreetsAnswersAndGetsBored) {
    openShop();
    EXPECT_TRUE(until(talks, 70));
    const auto bubble = node("talk").children().front();
    tap("btn_touch");
    // A tap while the keeper is speaking keeps the same bubble instead of starting another.
    EXPECT_EQ(node("talk").children().front(), bubble);
    wait(3s);
    EXPECT_FALSE(talks());
    tap("btn_touch");
    EXPECT_TRUE(talks());
    wait(8s);
    EXPECT_FALSE(talks());
    // Nobody taps here: left alone for a while, the keeper speaks unasked.
    EXPECT_TRUE(until(talks, 130));
}

TEST_F(CurrencyShop, OffersToBuyValuablesAndRefusesAnUnknownType) {
    const auto& items = ixo.data->all<ItemRow>();
    // The result is used without a check, so the item table must contain at least one valuable.
    const int64_t valuable = std::ranges::find(items, ItemKind::VALUABLE, &ItemRow::KIND)->ID;
    give(valuable, 3);
    openShop();
    tap("BagSaleValuable.btn_ok");
    settle();
    // Accepting the offer sells the whole stack of three.
    EXPECT_EQ(held(valuable), 0);

    // Announced before the opening that logs it. A type without a shop must leave no screen
    // behind.
    expectLogged("invalid shop type");
    ixo.game->openUI(SHOP, {Shop_CurrencyRow::Shop(9)});
    wait(1s);
    EXPECT_FALSE(shows(SHOP));
}
