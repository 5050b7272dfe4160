/*
 * Plays the recharge gifts, the rewards for time online, the daily VIP gift, the banners and the
 * welcome as a player would, against a server in the same process. The tests prepare a role, move
 * the clock, tap through the screens, and compare what is shown with the menu dots and with what
 * the role holds. Client state is reached through ixo and the server's through server, and several
 * tests spoil one of them on purpose. A request that was refused for a test goes through again
 * only after mend, so the order of these calls matters.
 */
#include "app/model/PlayerRules.h"
#include "app/module/activity/promotions/Banners.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/goods/summon/Carousel.h"
#include "app/module/goods/summon/Options.h"
#include "app/module/store/vip/Patron.h"
#include "app/module/town/main/InTown.h"
#include "app/services/PointUtils.h"
#include "proto/vip.pb.h"

namespace game::activity {
namespace {

constexpr int64_t EMBER = 10050007;

class Promotions : public Patron<InTown<Play>> {
protected:
    static bool isLit(MenuDot dot) { return bool(ixo.point->getMenuFlag(dot)); }
    // Reads the number from the icon placed under the slot; an icon whose record has no number
    // counts as 0.
    static int64_t countIn(const std::string& slot) {
        return common::childOf<common::BaseIcon>(node(slot))->record().num.value_or(0);
    }
    /// The phone sleeps and loses the line, with the screen open.
    void sleepTo(const char* time) {
        // The line is cut before the clock moves, so the client misses the change of time and has
        // to catch up once the alert is confirmed.
        cutLine();
        skipTo(time);
        tap("ConnectAlert.btn_confirm");
        wait(4s);
    }
    /// Running for an hour, with a picture for each list of parameters.
    static Activity featured(int64_t id, const std::vector<std::vector<std::string>>& pictures,
                             std::optional<int> discount = {}) {
        const auto message = std::make_shared<pb::Activity>();
        for (const auto& params : pictures)
            message->add_pic_list()->mutable_params()->Assign(params.begin(), params.end());
        // Without a discount the reward configuration is left unset, which is not the same as a
        // cell of type 0.
        if (discount)
            message->mutable_reward_config()
                ->mutable_discount_conf()
                ->add_discountcells()
                ->set_type(*discount);
        // The end lies 3600 seconds ahead of the client's time, so a test that skips one hour
        // finds the activity over.
        return {id, {}, ixo.time->nowtime() + 3600, message};
    }
};

TEST_F(Promotions, TheFirstRechargeEarnsItsGiftAndTheLadderGoesOn) {
    enterWithScore(0);
    visit();
    tap("vipsNode.button");
    EXPECT_EQ(text("petName"), "Ember");
    EXPECT_FALSE(shows("getButton") || isLit(MenuDot::ActivityFirst));
    tap("payButton");
    buy(1);
    tap("VipPay.btn_close");
    EXPECT_TRUE(isLit(MenuDot::ActivityFirst) && !shows("payButton"));
    claim("getButton");
    EXPECT_TRUE(getBaseData(EMBER));
    EXPECT_FALSE(shows(ACTIVITY_FIRST_A) || isLit(MenuDot::ActivityFirst));

    // The same entrance now leads to the next step of the ladder, because the first gift has been
    // claimed.
    tap("vipsNode.button");
    EXPECT_EQ(countIn("slot_1.gift"), 50);
    EXPECT_FALSE(shows("ActivityFirstB.vipButton"));
    tap("payButton");
    buy(6);
    tap("VipPay.btn_close");
    EXPECT_TRUE(isLit(MenuDot::ActivityFirst));
    tap("ActivityFirstB.vipButton");
    tap("boxButton");
    claim("item_1.getButton");
    EXPECT_FALSE(shows(ACTIVITY_FIRST_B) || isLit(MenuDot::ActivityFirst));
}

TEST_F(Promotions, TheFirstGiftsPopUpBearsAMissingStateARefusalAndAnEarlyClose) {
    enterWithScore(0);
    // The state is removed on the client only, so the screen has to open with neither a button nor
    // a reward to show.
    ixo.user->activity.info->clear_first_recharge();
    open(ACTIVITY_FIRST_A);
    EXPECT_FALSE(shows("payButton") || shows("getButton") || shows("item_1"));
    tap("petButton");
    recharge(PRICE_35);
    refuse("activity.first.reward");
    tap("getButton");
    tap("Message.btn_confirm");

    mend();
    // The reply takes 2 seconds and the screen is closed at once, so the answer arrives with its
    // screen gone. The wait of 3 seconds outlasts it, and the pet and the reward must still
    // appear.
    delay("activity.first.reward", 2s);
    tap("getButton");
    ixo.game->closeUI(ACTIVITY_FIRST_A);
    wait(3s);
    EXPECT_TRUE(getBaseData(EMBER) && shows("ShowReward"));
}

TEST_F(Promotions, AMilestoneShowsItsPetsAndClosesWhenItsRewardIsClaimedAlready) {
    enterWithScore(2000, {5});
    // The 5 matches the one handed over on entering, which marks that reward as claimed, so the
    // screen must close by itself.
    ixo.game->openUI(ACTIVITY_FIRST_B, {5});
    wait(1s);
    EXPECT_FALSE(shows(ACTIVITY_FIRST_B));
    open(ACTIVITY_FIRST_E, {21});
    tap("pet_4.petButton");
    EXPECT_EQ(node<Controller>("SummonPetInfo").arguments(summon::SUMMON_PET_INFO).id, 10050016);
}

TEST_F(Promotions, TimeOnlineEarnsOneRewardAfterTheOtherAndANewDayRenewsThem) {
    enterWithScore(0);
    const int64_t before = player().diamond;
    skip(200s);
    enterAgain([&](server::Role&) { server.clock.skip(3600); });  // time away doesn't count
    visit();
    tap("onlineNode.button");
    // The 200 seconds played leave between one and two minutes. Had the hour away counted, the
    // wait would be over. The seconds are not compared, since entering takes some time too.
    EXPECT_THAT(text("timeText"), testing::StartsWith("Time to wait: 00:01:"));
    EXPECT_FALSE(shows("getButton"));
    // Each skip ends one wait. The button must go after the claim, or the same reward could be
    // taken twice.
    for (const auto time : {100s, 302s, 1202s, 1802s}) {
        skip(time);
        claim("getButton");
        EXPECT_FALSE(shows("getButton"));
    }
    EXPECT_EQ(player().diamond, before + 50 + 70 + 85 + 100);
    EXPECT_FALSE(shows(ACTIVITY_TIME_ONLINE) || shows("onlineNode"));

    skipTo("00:01");
    wait(7s);
    EXPECT_TRUE(shows("onlineNode"));
}

TEST_F(Promotions, AnOpenGiftForTimeOnlineBecomesTheNewDaysFirst) {
    enterWithScore(0);
    open(ACTIVITY_TIME_ONLINE);
    // The gain of 50 is what identifies the first reward, as the second would give 70. Six minutes
    // are more than its wait.
    const auto claimFirst = [&] {
        const int64_t before = player().diamond;
        skip(6min);
        claim("getButton");
        EXPECT_EQ(player().diamond, before + 50);
    };
    claimFirst();
    skipTo("00:01");
    wait(7s);
    claimFirst();
    // The first sleep starts shortly after midnight and ends on the same day. The second starts
    // after eight and so ends on the next day, and only that one makes the first reward due again.
    sleepTo("08:00");
    sleepTo("08:00");
    claimFirst();
}

TEST_F(Promotions, TheOnlineRewardIsOfferedOnlyOnTheServersWord) {
    enterWithScore(0);
    pb::ActvyOnlineRewardReq req;
    req.set_index(1);
    // Asks the server directly, past the screen, to show that it refuses a reward before its time
    // whatever the client sends.
    EXPECT_NE(server::ask<pb::ActvyOnlineRewardResp>(*server.sessions.at(0),
                                                     "activity.get.online.reward", req)
                  .result(),
              "OK");
    // Ten minutes would be enough for the first reward, but with the state refused the client must
    // not offer it on its own reckoning.
    skip(10min);
    refuse("activity.info");
    open(ACTIVITY_TIME_ONLINE);
    tap("Message.btn_confirm");
    EXPECT_EQ(text("timeText"), "Time to wait: 00:00:00");
    EXPECT_FALSE(shows("getButton"));

    tap("closeButton");
    mend();
    ixo.user->activity.current.clear();
    open(ACTIVITY_TIME_ONLINE);
    EXPECT_EQ(text("timeText"), "Time to wait: 00:00:00");
    EXPECT_FALSE(shows("getButton"));

    tap("closeButton");
    ixo.user->activity.info->clear_online_reward();
    ixo.game->openUI(ACTIVITY_TIME_ONLINE);
    wait(1s);
    EXPECT_FALSE(shows(ACTIVITY_TIME_ONLINE));
}

TEST_F(Promotions, TheDailyGiftBeginsAtTheFourthLevelAndAddsUp) {
    enterWithScore(700);
    open(ACTIVITY_VIP_EXP);
    EXPECT_EQ(text("expText"), "700/900");
    // Level 4 begins at 900 points, so 900 - 700 = 200 are missing.
    EXPECT_TRUE(says("200 more points to VIP 4") && shows("payButton") && !shows("getButton"));
    recharge(PRICE_179);
    EXPECT_TRUE(isLit(MenuDot::MenuVip));
    // Taken before the first claim, so the 400 further down is the 100 of this day plus 3 * 100
    // for the days that add up.
    const int64_t diamonds = player().diamond;
    claim("getButton");
    EXPECT_EQ(text("expText"), "1158/2000");
    EXPECT_TRUE(shows("gotImage") && !isLit(MenuDot::MenuVip));

    skipTo("2026-05-09 00:01");
    wait(6s);
    EXPECT_EQ(text("tipText2"), "Days to collect: 3");
    EXPECT_EQ(countIn("item_2"), 300);
    // The server pays but the client never hears of it. The screen must still end up at one day's
    // gift, and the diamonds must be paid once.
    tapAndLoseReply("getButton", "activity.vip.exp");
    EXPECT_EQ(player().diamond, diamonds + 400);
    EXPECT_EQ(countIn("item_2"), 100);
    sleepTo("2026-05-11 08:00");
    // The last claim was two days ago, so two days have gathered.
    EXPECT_EQ(text("tipText2"), "Days to collect: 2");
}

TEST_F(Promotions, BannersAreTurnedByArrowsDotsAndDragsAndLeadToTheirActivity) {
    enterOnDay(2);
    open(ACTIVITY_TOP,
         {{featured(2020001, {{"101", "10050013", "1"}}), featured(2170001, {{"../777", "5", "3"}}),
           featured(2300001, {{"109", "161020009", "11"}})}});
    EXPECT_FALSE(shows("prevButton") || node("dot_1").enabled());
    // Equal distances on both sides of zero mean that the row of three dots is centred.
    EXPECT_EQ(node("dot_1").position().x, -node("dot_3").position().x);
    // Waits for the page to come to rest, then taps the middle of the frame by its place on the
    // screen, so the tap lands on whichever banner is in front.
    const auto tapBanner = [] {
        wait(0.5s);
        tapAt(node("frame").screenRect().centre());
    };
    tapBanner();
    EXPECT_TRUE(shows(ACTIVITY_FRAME));
    back();
    tap("nextButton");
    tapBanner();
    EXPECT_TRUE(tells("activity.is_over"));
    drag("pages", {-300, 0});
    wait(0.5s);
    // The drag itself must not count as a tap on the banner, so the payment screen has to stay
    // closed until the next line taps it.
    EXPECT_FALSE(shows("nextButton") || node("dot_3").enabled() || shows(vip::VIP_PAY));
    tapBanner();
    tap("VipPay.btn_close");

    tap("dot_1");
    skip(1h);
    tapBanner();
    EXPECT_FALSE(shows(ACTIVITY_FRAME));
}

TEST_F(Promotions, TheJobChoosesTheBannerAndADiscountItsDraw) {
    enterAt(30);
    // Gives the index in front of the carousel, or 0 if the screen is not shown, and closes the
    // screen so that the next banner starts afresh.
    const auto frontItem = [](const std::string& screen) {
        wait(0.5s);
        if (!shows(screen)) return 0;
        const int front = node<summon::Carousel>("round").frontEgg();
        tap(screen + ".btn_close");
        return front;
    };
    // Each job has its own list: job 1 takes picture 101, job 2 takes picture 102 with showcase 9.
    const Activity two = featured(2020001, {{"101", "7", "8"}, {"102", "9", "5"}});
    EXPECT_EQ(bannerOf(two, Job(1)).picture, 101);
    EXPECT_EQ(bannerOf(two, Job(2)).showcase, 9);
    followBanner(two);
    EXPECT_EQ(frontItem("Summon"), 2);

    // Discount type, the screen it leads to and the item in front there. Type 4 is the one case
    // here that leads to the plain summon.
    const std::tuple<std::optional<int>, const char*, int> DISCOUNTS[] = {{{}, "SummonEx", 1},
                                                                          {4, "Summon", 2},
                                                                          {5, "SummonEx", 2},
                                                                          {3, "SummonEx", 1},
                                                                          {7, "SummonEx", 0}};
    for (const auto& [type, screen, item] : DISCOUNTS) {
        followBanner(featured(2240001, {{"106", "0", "11"}}, type));
        EXPECT_EQ(frontItem(screen), item) << type.value_or(0);
    }
    EXPECT_FALSE(shows(summon::SUMMON));
}

TEST_F(Promotions, TheWelcomeEndsWithTheFourthTap) {
    open(ACTIVITY_WELCOME);
    // Two slides take turns, and the tap on the fourth showing closes the screen instead of
    // turning back to the first.
    for (const char* slide : {"1", "2", "1", "2"}) {
        EXPECT_THAT(text("slide"), testing::EndsWith(slide + std::string(".png")));
        tap("meButton");
    }
    EXPECT_FALSE(shows(ACTIVITY_WELCOME));
}

}  // namespace
}  // namespace game::activity
