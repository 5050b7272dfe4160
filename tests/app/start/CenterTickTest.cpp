/*
 * Moves the clock for a player who is already in the world and checks what the passing of time
 * sets off: a new game day, requests to the server, counts that begin anew. The fixture enters the
 * game in its constructor, so a test starts from a running world. The tests then jump, sleep or
 * wait, and look at events heard, at the client's data or at how often a protocol was asked for.
 * Some write into the client's data or the server's role first, to stand just before a change.
 */
#include "app/Play.h"
#include "app/events/ActivityEvents.h"
#include "app/events/ClockEvents.h"
#include "app/manager/connection/CenterNotify.h"
#include "app/manager/connection/CenterRequests.h"
#include "app/model/RoleData.h"
#include "app/model/TimeData.h"
#include "app/model/goods/SummonData.h"
#include "app/module/influence/Options.h"
#include "app/services/influence/InfluenceData.h"
#include "app/services/social/ChatManager.h"
#include "proto/activity.pb.h"
#include "proto/influence.pb.h"
#include "server/game/GameServer.h"
#include "server/game/Role.h"

using namespace game;
using testing::ElementsAre;

namespace {

/// Somebody in the world, who waits.
class CenterTicks : public Play {
protected:
    CenterTicks() {
        enter();
        // One test clears this flag and sees that the cup is no longer asked for.
        ixo.center->inGame = true;
    }
};

}  // namespace

TEST_F(CenterTicks, MidnightAndFiveBringNewActivitiesEachDay) {
    int days = 0, refreshed = 0;
    // Declared after the counters its callbacks refer to, so it is destroyed before them.
    ListenerSet listeners(*ixo.evt);
    listeners.add(UPDATE_GAME_DAY, [&] { ++days; });
    listeners.add(REFRESH_ACTIVITY, [&] { ++refreshed; });
    skipTo("23:59:58");
    // Two seconds after 23:59:58 it is midnight itself, and the day isn't announced yet. By
    // 00:00:07 it must have been.
    wait(2s);
    EXPECT_EQ(days, 0);
    wait(7s);
    EXPECT_EQ(days, 1);
    EXPECT_EQ(refreshed, 1);
    wait(10s);
    EXPECT_EQ(days, 1) << "once an hour is enough";
    // Each jump passes midnight or five: on to 05:00, over midnight to 00:30, past five to 08:00,
    // and past both to 07:00 of the next day, which still counts once. With the first midnight
    // that makes 1 + 4 = 5.
    for (const char* time : {"05:00", "00:30", "08:00", "07:00"}) {  // also when slept through
        skipTo(time);
        wait(7s);
    }
    EXPECT_EQ(days, 5);
    // Between 07:00 and 14:00 lies neither midnight nor five, so no day is added.
    skipTo("14:00");
    wait(7s);
    EXPECT_EQ(days, 5);
    EXPECT_EQ(timesAsked("activity.info"), 5);
}

TEST_F(CenterTicks, WhoeverComesInHearsOnlyOfADayThatHasJustBegun) {
    int days = 0;
    ListenerSet listeners(*ixo.evt);
    listeners.add(UPDATE_GAME_DAY, [&] { ++days; });
    // Jumps while the player is out of the world and gives the tick seven seconds after his
    // return. The counter is set back to zero as it is returned, so the calls don't add up.
    const auto comeBackAt = [&](const char* time) {
        ixo.center->inGame = false;
        wait(1s);
        skipTo(time);
        ixo.center->inGame = true;
        wait(7s);
        return std::exchange(days, 0);
    };
    // 08:00 is hours after the last change of day, 00:30 lies in the first hour after midnight,
    // and 00:40 is the same night again, of which he has already heard.
    EXPECT_EQ(comeBackAt("08:00"), 0);
    EXPECT_EQ(comeBackAt("00:30"), 1);
    EXPECT_EQ(comeBackAt("00:40"), 0);
}

TEST_F(CenterTicks, AfterASleepTheClientAsksWhatTimeItIs) {
    // Only the beats after the sleep matter, so the count is compared with the one before it.
    const int before = timesAsked("heart.beat");
    sleepTo("20:00");
    wait(2s);
    EXPECT_EQ(ixo.time->calendar().hour, 20);
    wait(10s);
    EXPECT_EQ(timesAsked("heart.beat"), before + 1);
}

TEST_F(CenterTicks, AfterASleepThatTheLineHasNotSurvivedTheClientSaysSo) {
    skipTo("23:00");
    cutLine();
    wait(2s);
    EXPECT_FALSE(shows("ConnectAlert")) << "an idle player learns of it with his next request";
    // The tap is a check as well: it throws if it can't reach the button, so the alert must be up
    // two seconds after waking. The eight seconds leave room for the new login and what follows
    // it.
    const auto wakeAt = [&](const char* time) {
        sleepTo(time);
        wait(2s);
        tap("ConnectAlert.btn_confirm");
        wait(8s);
    };
    wakeAt("08:00");
    EXPECT_EQ(ixo.time->calendar().hour, 8);
    EXPECT_EQ(timesAsked("activity.get.list"), 0) << "the login has brought the day's news";
    cutLine();
    wakeAt("00:30");
    EXPECT_EQ(timesAsked("activity.get.list"), 1);
}

TEST_F(CenterTicks, AtMidnightTheDaysCountsBeginAnew) {
    // The callback changes the server's role, so that the client comes in with its counts for the
    // day already used up.
    enterAgain([](server::Role& ann) {
        pb::OrunTouch& coins = *ann.data().mutable_orun_touch();
        coins.set_cur_times(coins.max_times());
        ann.data().mutable_vip_info()->set_vip_level(4);  // who gets more for his diamonds
        ann.data().mutable_summon()->set_today_orun_free_num(SummonOrun1FreePreDayTimes);
        pb::ChatLimits& talk = *ann.data().mutable_chat_data();
        talk.set_perday_chat_times(talk.perday_max_chat_times());
    });
    ixo.center->inGame = true;
    // Tells from the number of requests whether the client let the purchase through, for one that
    // it refuses itself sends nothing. When it returns true, a purchase has really been asked for.
    const auto canBuyCoins = [this] {
        const int before = timesAsked("buy.zcoin");
        requests::buyZCoin(requests::CoinPurchase::ONCE);
        settle();
        return timesAsked("buy.zcoin") > before;
    };
    skipTo("23:59:55");
    wait(2s);
    // It is shortly before midnight, and a single one of the three that is allowed makes the
    // expression true.
    EXPECT_FALSE(canBuyCoins() || ixo.chat->checkChatData() ||
                 ixo.user->summon.checkFree(SummonKind::Summon_Orun));
    wait(5s);
    // After midnight client and server must hold the same value. It is read before canBuyCoins()
    // below sends a purchase.
    EXPECT_EQ(player().orun.next_orun, role().data().orun_touch().next_orun());
    EXPECT_TRUE(canBuyCoins());
    EXPECT_TRUE(ixo.chat->checkChatData());
    EXPECT_TRUE(ixo.user->summon.checkFree(SummonKind::Summon_Orun));
}

TEST_F(CenterTicks, PurchasesBeginAnewWhenTheServerHasSaid) {
    PhyPower& stamina = player().phypower;
    OrunTouch& coins = player().orun;
    stamina.cur_buy_times = coins.cur_times = 2;
    // Each reset time is reckoned from the clock it belongs to, nowtime() or serverTime(), ten
    // seconds ahead. After 8 s both counts still stand at 2, together 4; after 12 s both are 0.
    stamina.buy_reset_time = ixo.time->nowtime() + 10;
    coins.reset_time = ixo.time->serverTime() + 10;
    wait(8s);
    EXPECT_EQ(stamina.cur_buy_times + coins.cur_times, 4);
    wait(4s);
    EXPECT_EQ(stamina.cur_buy_times + coins.cur_times, 0);
}

TEST_F(CenterTicks, TheCupIsFollowedInTheDaytime) {
    skipTo("08:59:50");
    wait(5s);
    EXPECT_EQ(timesAsked("pvp.getCupData"), 0);
    wait(10s);
    EXPECT_EQ(timesAsked("pvp.getCupData"), 1);
    ixo.center->inGame = false;
    wait(30min);
    EXPECT_EQ(timesAsked("pvp.getCupData"), 1) << "not before the player is back in the world";
}

TEST_F(CenterTicks, StaminaComesBackByTheServersCount) {
    pb::PhyPower& stamina = *role().data().mutable_php();
    stamina.set_val(57);
    // The numbers fit a step of 300 s: 295 are over, so 5 are left for the first point, and two
    // more points make 5 + 2 * 300 = 605.
    stamina.set_last_recover_time(server.clock.now() - 295);
    // A beat by hand fetches the changed stamina now, not at the next regular beat.
    ixo.center->tick.heartBeat();
    settle();
    const PhyPower& shown = ixo.user->role.phypower;
    EXPECT_EQ(shown.val, 57);
    EXPECT_EQ(shown.left_all_time, 605);
    const int before = timesAsked("heart.beat");
    // Within the first five seconds the client counts down alone, from 605 to 602. After six the
    // point is due, and one beat has gone out with it.
    wait(3s);
    EXPECT_EQ(timesAsked("heart.beat"), before);
    EXPECT_EQ(shown.left_all_time, 602);
    wait(3s);
    EXPECT_EQ(shown.val, 58);
    EXPECT_EQ(shown.left_recover_power, 2);
    EXPECT_EQ(timesAsked("heart.beat"), before + 1);
}

TEST_F(CenterTicks, NewsOfTheWarForThoseWhoAreInIt) {
    // Lists the requests from the beginning of the test, not just those of the last 200 s. That is
    // why the last list below starts with the BOXES of the call before.
    const auto news = [this] {
        wait(200s);
        std::vector<int64_t> types;
        for (const auto& req : asked<pb::IFSimpleInfoReq>("influence.heartBeat"))
            types.push_back(req.type());
        return types;
    };
    InfluenceData& war = *ixo.influence;
    war.if_data.emplace();
    war.status = WarStatus::RUNNING;
    // A running war alone brings no request; signing up is then changed on its own to show that it
    // is what was missing.
    EXPECT_THAT(news(), ElementsAre());
    war.signup = WarSignUp::SIGNED_UP;
    EXPECT_THAT(news(), ElementsAre(InfluenceData::BOXES));
    open(influence::INF_MAP);
    EXPECT_THAT(news(),
                ElementsAre(InfluenceData::BOXES, InfluenceData::MINES, InfluenceData::BOXES));
}
