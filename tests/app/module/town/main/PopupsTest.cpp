/*
 * Drives the town's small dialogs with simulated taps and compares what they show with the
 * requests sent and with the player's data. A test enters with a known purse, opens a dialog, taps
 * through it and then reads texts, counts of requests and diamonds. Server trouble is staged
 * before the tap it should affect: a reply can be delayed, dropped or refused until mend()
 * restores the service. Diamonds are usually given to the exact amount, so a second charge or a
 * missing one shows in the final balance.
 */
#include <gmock/gmock.h>

#include "app/config/Const.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/store/VipRules.h"
#include "app/manager/IxoAudio.h"
#include "app/manager/connection/CenterNotify.h"
#include "app/model/GameSettings.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/social/MarriageData.h"
#include "app/module/heroes/create/Options.h"
#include "app/module/story/Options.h"
#include "app/module/town/main/InTown.h"
#include "app/services/login/CenterServer.h"
#include "engine/debug/Fingers.h"
#include "proto/money.pb.h"
#include "server/game/GameServer.h"
#include "server/game/Role.h"

using namespace game;

namespace {

class Popups : public InTown<> {
protected:
    // Gives the difference from what the role holds after entering, so the purse ends at exactly
    // this number whatever the role started with. The entry has to come first, since player() is
    // read for the sum.
    void enterWith(int64_t diamonds, const RoleChange& setUp = {}) {
        enterAt(9, setUp);
        give(ITEM_DIAMOND_ID, diamonds - player().diamond);
    }
    static void confirm() { tap("btn_confirm"); }
};

// One of four purchases is used up, so the button for ten buys the three that are left: 50
// diamonds for all, 1000 down to 950. The request still carries type 10.
TEST_F(Popups, TenCoinPurchasesArePricedOverThoseThatAreLeft) {
    enterWith(1000, [](server::Role& role) {
        role.data().mutable_orun_touch()->set_cur_times(1);
        role.data().mutable_orun_touch()->set_max_times(4);
    });
    const int64_t coins = player().zcoin;
    open(town::MAIN_BUY_COIN);
    EXPECT_EQ(text("tenPrice"), "50");
    tap("tenButton");
    EXPECT_EQ(lastAsked<pb::OrunTouchReq>("buy.zcoin").type(), 10);
    EXPECT_EQ(player().diamond, 950);
    EXPECT_TRUE(says("3 purchases"));
    EXPECT_TRUE(says(std::to_string(player().zcoin - coins)));
    tap("hitButton");
    EXPECT_TRUE(shows("closePanel"));
    EXPECT_FALSE(shows("oneButton"));
    // No campsite is visited in this test, so the flag is set by hand. Ten seconds from 23:59:58
    // carry the clock past midnight, after which the button for a single purchase must be back.
    ixo.center->inGame = true;
    skipTo("23:59:58");
    wait(10s);
    EXPECT_TRUE(shows("oneButton"));
}

// The number of purchases stays between 1 and 2 here, at 50 diamonds each. Two cost 100, one more
// than the 99 in the purse, so buying asks about diamonds instead.
TEST_F(Popups, StaminaIsCountedWithinWhatIsLeftAndPaidOnce) {
    enterWith(99);
    const int stamina = player().phypower.val;
    open(town::MAIN_BUY_POWER);
    tap("reduceButton");
    EXPECT_EQ(text("timesText"), "1");
    tap("maxButton");
    tap("addButton");
    EXPECT_EQ(text("timesText"), "2");
    EXPECT_EQ(text("diamond2Text"), "100");
    tap("buyButton");
    EXPECT_TRUE(shows(common::DIAMOND_AFFIRM));
    back();

    // 99 and 101 make 200. One purchase at 50 leaves the 150 expected below.
    give(ITEM_DIAMOND_ID, 101);
    tap("minButton");
    delay("buy.phypower", 2s);
    // Both taps use one point measured beforehand and fall within the two seconds that the reply
    // is held back. Closing the panel in that time must neither lose the purchase nor repeat it.
    const engine::Vec2 button = node("buyButton").screenRect().centre();
    tapAt(button);
    tapAt(button);
    ixo.game->closeUI(town::MAIN_BUY_POWER);
    settle();
    EXPECT_EQ(timesAsked("buy.phypower"), 1);
    EXPECT_EQ(player().diamond, 150);
    EXPECT_EQ(player().phypower.val, stamina + 120);

    open(town::MAIN_BUY_POWER);
    // The level rises while the panel is already open, so its text has to follow the change in the
    // player's data.
    player().up({.vip_level = VIP_MAX, .vip_score = 1});
    EXPECT_EQ(text("nexttimesText"), "VIP 15 allows 20 purchases a day.");
}

TEST_F(Popups, APurchaseWhoseReplyIsLostIsThereAfterTheReconnection) {
    enterWith(150);
    ixo.center->checkAutoConnect = true;
    const int stamina = player().phypower.val;
    open(town::MAIN_BUY_POWER);
    neverAnswer("buy.phypower");
    // No reply will come to this tap, so a fixed second passes before the line is cut.
    engine::fingers::tap("buyButton");
    wait(1s);
    // Answers are restored before the line is cut, otherwise the request repeated after the
    // reconnection would get none either.
    mend();
    cutLine();
    tap("ConnectAlert.btn_confirm");
    settle();
    // The request goes out twice but counts as one purchase: 150 less 50 leaves 100, and the
    // stamina rises by 120 once.
    EXPECT_EQ(timesAsked("buy.phypower"), 2);
    EXPECT_EQ(player().phypower.cur_buy_times, 1);
    EXPECT_EQ(player().diamond, 100);
    EXPECT_EQ(player().phypower.val, stamina + 120);
}

TEST_F(Popups, ANewNameIsCheckedHereAndByTheServer) {
    enterWith(500);
    server.addPlayer("Taken", 5);
    open(town::USER_DETAIL);
    EXPECT_EQ(text("unionText"), "-");
    tap("editButton");
    // These three are turned down without a request: the present name, one of thirteen letters and
    // one with a space.
    const std::pair<std::string, TextName> cases[] = {{player().nickname, "menu.same_name"},
                                                      {"Thirteenchars", "common.name_bad_length"},
                                                      {"A b", "common.name_bad_characters"}};
    for (const auto& [name, complaint] : cases) {
        type("nameLabel", name);
        tap("okButton");
        EXPECT_TRUE(tells(complaint)) << name;
    }
    EXPECT_EQ(timesAsked("main.edit.name"), 0);

    // This name passes the local checks, so the refusal comes from the server, after the price has
    // been confirmed.
    type("nameLabel", "Taken");
    tap("okButton");
    confirm();
    EXPECT_TRUE(tells("menu.name_taken"));
    type("nameLabel", "Mabel");
    tap("okButton");
    // Cancelling the confirmation keeps the typed name, so OK can be tapped again. The 500
    // diamonds are spent once, by the last attempt; the refused and the cancelled one cost
    // nothing.
    tap("btn_cancel");
    tap("okButton");
    confirm();
    EXPECT_FALSE(shows(town::MAIN_EDIT));
    EXPECT_EQ(text("nameText"), "Mabel");
    EXPECT_EQ(role().nickname(), "Mabel");
    EXPECT_EQ(player().diamond, 0);
}

TEST_F(Popups, ASexChangeCostsDiamondsAndIsNotForTheMarried) {
    enterWith(0);
    const int64_t before = ixo.user->leader.id;
    open(town::USER_DETAIL);
    tap("noticeButton");
    EXPECT_TRUE(tells("common.lacks_diamonds_arena_heroes"));
    // Exactly the price is given, so that the next refusal can be due to the marriage alone and
    // the purse ends at 0.
    give(ITEM_DIAMOND_ID, ixo.data->constants().Marriage_Sex);
    ixo.user->marriage.data.status = MarriageRecord::WED;
    tap("noticeButton");
    EXPECT_TRUE(tells("menu.not_while_married"));
    ixo.user->marriage.data.status = MarriageRecord::SINGLE;
    tap("noticeButton");
    confirm();
    // The two forms of a leader lie 100,000 ids apart. Which one he starts as is left open, hence
    // the absolute difference.
    EXPECT_EQ(std::abs(ixo.user->leader.id - before), 100'000);
    EXPECT_EQ(player().diamond, 0);
}

TEST_F(Popups, AGiftCodeOpensOnceAndOnlyWhereTheCentreAllowsIt) {
    enterWith(0);
    ixo.centerServer->ON_OFF = {};
    open(town::USER_DETAIL);
    EXPECT_FALSE(shows("cdkeyButton"));
    back();
    // The switch is set before the panel is opened again, for the button's presence is checked on
    // a fresh panel.
    ixo.centerServer->ON_OFF = {{"cdkey", true}};
    open(town::USER_DETAIL);
    tap("cdkeyButton");
    // With nothing typed, the tap sends no request.
    tap("btn_exchange");
    EXPECT_EQ(timesAsked("cdkey.exchange"), 0);
    type("editbox", "lantern");
    tap("btn_exchange");
    wait(2s);
    EXPECT_TRUE(shows(story::SHOW_REWARD));
    back();
    // The code is still in the box and is sent a second time, but the diamonds stay at the 600 of
    // the first exchange.
    tap("btn_exchange");
    EXPECT_EQ(timesAsked("cdkey.exchange"), 2);
    EXPECT_EQ(player().diamond, 600);
}

TEST_F(Popups, ASwitchIgnoresTapsWhileItSlidesAndIsKept) {
    enter();
    open(town::AUDIO_SET);
    wait(0.2s);
    const engine::Vec2 music = node("n_1").get("i_bg").screenRect().centre();
    engine::fingers::press(music);
    engine::fingers::release();
    // The second press comes while the knob still slides from the first, and its release before
    // the knob has reached its rest at 23. Had it counted, the music would be on again.
    engine::fingers::press(music);
    until([] { return node("n_1").get("i_btn").position().x < 33; });
    engine::fingers::release();
    wait(1s);
    EXPECT_FALSE(ixo.audio->getMusicFlag());
    EXPECT_TRUE(ixo.audio->getEffectFlag());
    tap("closeButton");
    open(town::AUDIO_SET);
    // A reopened panel has to place the knob at its resting point for "off" at once, without a
    // slide.
    EXPECT_EQ(node("n_1").get("i_btn").position().x, 23);
}

TEST_F(Popups, AChangeOfRoleWaitsForTheServersList) {
    enterAt(9);
    visit();
    tap("detailButton");
    // Without the list of roles the player must stay in the town. After mend() the same two taps
    // lead to the choice of roles.
    refuse("get.snaps");
    tap("changeroleButton");
    confirm();
    EXPECT_TRUE(ixo.game->inScene(town::MAIN));
    mend();
    ixo.game->hideMsg();
    tap("changeroleButton");
    confirm();
    EXPECT_TRUE(shows(create::SELECT_ROLE));
}

}  // namespace
