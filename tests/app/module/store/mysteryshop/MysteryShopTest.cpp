/*
 * Plays the mystery shop through its screens against the local server, which is either given an
 * offer directly or left to make one while time is skipped. openOffer puts an offer into the
 * server's role and opens the panel, after which the tests recharge, claim, skip hours and read
 * the cells' texts and buttons. runs() reads the client's own model, so a check that pairs it with
 * shows() covers both the data and the panel.
 */
#include "app/model/store/MysteryShop.h"
#include "app/module/store/mysteryshop/Options.h"
#include "app/module/store/vip/Patron.h"
#include "app/module/town/main/InTown.h"
#include "net/Protocols.h"
#include "proto/vip.pb.h"
#include "server/game/store/MysteryShop.h"

namespace game::mysteryshop {
namespace {

constexpr int64_t THREE_TIERS = 10101, ONE_TIER = 10201, PRICE_2400 = 67100002, SPARKS = 166040010;

class Shop : public Patron<InTown<Play>> {
protected:
    void openOffer(int64_t good) {
        enterWithScore(0);
        // The offer is written into the server's role on a second entry, so the first entry has to
        // come before it.
        enterAgain([good](server::Role& role) { server::openMysteryShop(role, good); });
        open(MYSTERY_SHOP);
        settle();
    }
    static bool runs() { return ixo.user->mysteryshop.isActive(); }
};

TEST_F(Shop, RechargesOpenTheTiersAndTheLastClaimEndsTheOffer) {
    openOffer(THREE_TIERS);
    EXPECT_EQ(text("count_down"), "Gone in 24:00:00");
    recharge(PRICE_2400);
    // One recharge counts 4800 here, enough for the 4500 of the second cell but not for the third.
    EXPECT_EQ(text("cell_2.progress"), "(4800/4500)");
    EXPECT_TRUE(shows("cell_2.btn_lingqu") && !shows("cell_2.btn_recharge"));
    EXPECT_FALSE(shows("cell_3.btn_lingqu") || shows("limit"));

    // The tiers are claimed out of order: the offer outlives the second and the first claim and
    // ends with the third, which needs one more purchase.
    claim("cell_2.btn_lingqu");
    EXPECT_EQ(ixo.user->items.getItemNum(SPARKS), 64);
    EXPECT_FALSE(node("cell_2.btn_lingqu").enabled());
    claim("cell_1.btn_lingqu");
    tap("cell_3.btn_recharge");
    buy(6);
    tap("VipPay.btn_close");
    claim("cell_3.btn_lingqu");
    EXPECT_FALSE(shows(MYSTERY_SHOP) || runs());

    skip(73h);
    EXPECT_TRUE(runs());  // the next offer, of which only a heartbeat has told
}

TEST_F(Shop, ASingleOfferStandsInItsPanelUntilItsTimeIsUp) {
    openOffer(ONE_TIER);
    EXPECT_THAT(text("single.title"), testing::HasSubstr("698"));
    EXPECT_FALSE(shows("list") || shows("progress"));
    skip(24h);
    // The skip uses up the 24 hours of the offer, and this second lets the client notice and close
    // the panel.
    wait(1s);
    EXPECT_FALSE(shows(MYSTERY_SHOP) || runs());
}

TEST_F(Shop, RefusalsAndPoorRepliesLeaveItUsable) {
    openOffer(THREE_TIERS);
    recharge(PRICE_2400);
    refuse("mysteryshop.linqu");
    // A refused claim must leave the button enabled, or the player could not try again.
    tap("cell_1.btn_lingqu");
    tap("Message.btn_confirm");
    EXPECT_TRUE(node("cell_1.btn_lingqu").enabled());

    server.tamper = [](const Protocol& protocol, std::string& payload) {
        pb::GetSpShopResp resp;
        if (protocol.keyword != std::string("mysteryshop.get") || !resp.ParseFromString(payload))
            return;
        // The third cell loses both its limit and its item. Replies to other keywords, and those
        // that don't parse, pass unchanged.
        resp.mutable_limit()->RemoveLast();
        resp.mutable_spshop()->mutable_item_list()->RemoveLast();
        payload = resp.SerializeAsString();
    };
    // The panel is opened anew so that the shortened reply is the one it shows.
    tap("btn_close");
    open(MYSTERY_SHOP);
    settle();
    EXPECT_EQ(text("cell_3.progress"), "(4800/0)");
    // 4800 is more than 0, yet a tier without data must offer neither button.
    EXPECT_FALSE(shows("cell_3.btn_lingqu") || shows("cell_3.btn_recharge"));
}

TEST_F(Shop, ItComesToWhoHasPaidOpensOnceInTownAndThenStaysAwayForADay) {
    enterWithScore(0);
    skip(10min);
    EXPECT_FALSE(runs());
    recharge(PRICE_35);
    skip(10min);
    ASSERT_TRUE(runs());
    visit();
    ASSERT_TRUE(until([] { return shows(MYSTERY_SHOP); }));
    tap("MysteryShop.btn_close");
    EXPECT_TRUE(shows("mysteryshop.button"));

    // 30 hours outlast the offer but bring no new one; after 50 in all the next is there.
    skip(30h);
    EXPECT_FALSE(runs() || shows("mysteryshop.button"));
    skip(20h);
    EXPECT_TRUE(runs());
}

}  // namespace
}  // namespace game::mysteryshop
