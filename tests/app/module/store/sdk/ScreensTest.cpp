// The screens that stand between the player and a channel's payment or share function.
#include "app/manager/connection/CenterNotify.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/PetListData.h"
#include "app/module/social/share/Options.h"
#include "app/module/store/sdk/Channel.h"
#include "app/module/store/sdk/Options.h"
#include "app/module/store/vip/Options.h"
#include "app/utils/GameUtils.h"
#include "engine/files/Files.h"

using namespace game;

namespace {

class ChannelScreens : public Channel {
protected:
    // Taps the first pack, then gives the order and whatever screen or answer follows 3.5 seconds
    // to appear, so callers can check the result at once.
    void tapPack() {
        tap("priceNode_1.priceButton");
        wait(3.5s);
    }
};

TEST_F(ChannelScreens, InKoreaEachPurchaseNeedsTheTermsAgreedTo) {
    play("kr_and");
    open(vip::VIP_PAY);
    tapPack();
    EXPECT_EQ(text("okButton"), "확인");
    tap("PayAgree.cancelButton");
    EXPECT_FALSE(tells("sdk.payment_under_way"));
    // Looking up a request that was not posted throws, so the exception is the proof that
    // cancelling asked for no order.
    EXPECT_THROW(posted("orderid/"), std::exception);
    tapPack();
    // Going back must not dismiss the terms: the screen leaves by one of its buttons, and OK leads
    // on to the purchase.
    back();
    EXPECT_TRUE(shows(sdk::PAY_AGREE));
    tap("PayAgree.okButton");
    EXPECT_TRUE(comes(ixo.text("vip.thank_you")));
    EXPECT_FALSE(says("{"));
}

TEST_F(ChannelScreens, NoSecondOrderStartsBeforeTheOutcomeOfTheFirst) {
    play("qirn");
    // The channel takes the payment but gives no outcome, which keeps the first order open while
    // the second pack is tapped.
    phone->ends("pay", std::nullopt);
    open(vip::VIP_PAY);
    tapPack();
    tap("priceNode_2.priceButton");
    EXPECT_TRUE(comes(ixo.text("sdk.paying")));
    EXPECT_EQ(given("pay").size(), 1u);

    // The block is not endless: a minute later a tap reaches the channel again, though the first
    // outcome is still missing.
    wait(60s);
    tapPack();
    EXPECT_EQ(given("pay").size(), 2u);
    tap("btn_close");
    open(vip::VIP_PAY);
    // A cancelled payment is an outcome too. After reopening the store neither tap is held back,
    // so the count goes from 2 to 4.
    phone->ends("pay", SdkCode::CANCEL);
    tapPack();
    tapPack();
    EXPECT_EQ(given("pay").size(), 4u);
}

TEST_F(ChannelScreens, APosterIsSharedAndGoesWhenTheChannelHasAnswered) {
    constexpr int64_t OWNED = 10040020;
    openWindow(1136);
    play("zantor_and");
    ixo.user->pets.addPet({.id = OWNED});
    // Without an answer the poster stays open, which leaves time to look at it.
    phone->ends("share", std::nullopt);
    open(share::SHARE, {.id = OWNED, .qua = 19});
    EXPECT_EQ(text("count"), "Collected: 1 of 6");
    EXPECT_EQ(node("10040020.figure").color(), engine::WHITE);
    EXPECT_EQ(node("10040024.figure").color(), (engine::Color{76, 76, 76}));
    EXPECT_THAT(lastGiven("share")["path"].get<std::string>(), testing::EndsWith(CAPTURE_FILE));
    EXPECT_TRUE(engine::files::exists(lastGiven("share")["path"].get<std::string>()));
    tap("Share.close");
    EXPECT_FALSE(shows(share::SHARE));

    // Now the channel answers, and even a cancelled share closes the poster by itself within the
    // second.
    phone->ends("share", SdkCode::CANCEL);
    ixo.game->openUI(share::SHARE, {.qua = 18});
    wait(1s);
    EXPECT_EQ(given("share").size(), 2u);
    EXPECT_FALSE(shows(share::SHARE));
}

}  // namespace
