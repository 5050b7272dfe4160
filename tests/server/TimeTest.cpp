/*
 * Moves the world's clock in steps and jumps, and checks which hooks and timers run, when and in
 * what order. noting() makes callbacks that write a word with the world's day and hour into heard,
 * so one comparison shows both order and time. pass() moves real time and ticks, while clock.set()
 * and clock.skip() only change the clock: hooks meet such a jump at the next tick, which is what
 * pass(0) is for.
 */
#include "Served.h"
#include "app/config/goods/ItemIds.h"
#include "server/game/Hooks.h"
#include "server/game/Trade.h"
#include "server/game/roles/Stamina.h"

namespace server {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class Time : public Served {
protected:
    /// Notes a word with the day and hour at which it is called.
    auto noting(const std::string& word) {
        // The auto& parameter lets one callback serve hooks that are given a World and those that
        // are given a Role.
        return [this, word](auto&) {
            const engine::CalendarTime time = world.clock.calendar();
            heard.push_back(word + " " + std::to_string(time.day) + "/" +
                            std::to_string(time.hour));
        };
    }
    std::vector<std::string> heard;
};

TEST_F(Time, IsSetByATextAndRunsOn) {
    constexpr int64_t NOON = 1714968000;
    EXPECT_EQ(world.now(), NOON);
    EXPECT_EQ(world.clock.today(), NOON - 12 * HOUR);
    pass(70);
    EXPECT_EQ(ask<pb::HeartBeatResp>(session, "heart.beat").rsync().server_time(), NOON + 70);
    // A time alone keeps the date and the zone: 20:30:15 is 8 hours, 30 minutes and 15 seconds
    // after noon.
    world.clock.set("20:30:15");
    EXPECT_EQ(world.now(), NOON + 8 * HOUR + 30 * MINUTE + 15);
    // A date without a time means its midnight. 00:00 at -03:30 is 03:30 UTC, half an hour before
    // NOON, which is 04:00 UTC.
    world.clock.set("2024-05-06 -03:30");
    EXPECT_EQ(world.now(), NOON - 30 * MINUTE);
    EXPECT_EQ(logIn(session, "ann").timezone_diff(), -3 * HOUR - 30 * MINUTE);
    for (const char* text : {"", "noon", "25:00", "2024-02-30", "12:00 sharp", "+08:00"})
        EXPECT_THROW(world.clock.set(text), std::invalid_argument) << text;
    // A text that is refused leaves the clock as it was.
    EXPECT_EQ(world.now(), NOON - 30 * MINUTE);
}

TEST_F(Time, AJumpMakesUpForAllThatLayBetweenInOrder) {
    const Hooks hooks{
        Every{1, noting("second")},     Weekly{Weekday::WEDNESDAY, 4 * HOUR, noting("week")},
        Daily{MIDNIGHT, noting("cup")}, OnNewDay{noting("dawn"), DAWN},
        OnNewDay{noting("day")},
    };
    pass(2 * DAY);
    // Each callback sees the clock at the hour when it was due, not at the end of the jump. At
    // midnight the new day comes before the daily hook, though that is listed first. The hook for
    // every second runs once at the end and not 172,800 times.
    EXPECT_THAT(heard, ElementsAre("day 7/0", "cup 7/0", "dawn 7/5", "day 8/0", "cup 8/0",
                                   "week 8/4", "dawn 8/5", "second 8/12"));
}

TEST_F(Time, AHookRunsOnceAtItsSecondAndNotWhenTheClockGoesBack) {
    const Hooks hooks{Daily{13 * HOUR, noting("lunch")}, Every{30 * MINUTE, noting("bell")}};
    // Stops at 12:29:59, one second before the bell. The next steps reach 12:30:00, 12:59:59 and
    // 13:00:00, where lunch and bell fall together.
    pass(30 * MINUTE - 1);
    EXPECT_THAT(heard, IsEmpty());
    pass(1);
    pass(30 * MINUTE - 1);
    pass(1);
    // Neither standing still, nor one more second, nor going back three days may run anything
    // again.
    pass(0);
    pass(1);
    world.clock.skip(-3 * DAY);
    pass(0);
    EXPECT_THAT(heard, ElementsAre("bell 6/12", "lunch 6/13", "bell 6/13"));
}

TEST_F(Time, NoPrizeComesAgainUnlessTheClockGoesBackByMoreThanADay) {
    const Hooks hooks{OnNewDay{noting("day")}, Daily{MIDNIGHT, noting("prize"), true},
                      Daily{MIDNIGHT, noting("broom")}};
    const auto goBack = [&](int64_t seconds) {
        world.clock.skip(-seconds);
        pass(0);
    };
    pass(13 * HOUR);
    // From 01:00 on the 7th the clock goes back to 23:30 and on to 00:30, then back to 23:00 and
    // on to 00:00. Midnight passes twice more, and only the broom, which lacks the flag, runs
    // again.
    for (int i = 0; i < 2; ++i) {
        goBack(90 * MINUTE);
        pass(HOUR);
    }
    pass(DAY);
    EXPECT_THAT(heard, ElementsAre("day 7/0", "prize 7/0", "broom 7/0", "broom 7/0", "broom 7/0",
                                   "day 8/0", "prize 8/0", "broom 8/0"));

    heard.clear();
    // Each step back is less than a day, but together they are 46 hours, from midnight on the 8th
    // to 02:00 on the 6th. The prize of the 7th is then due once more.
    goBack(23 * HOUR);
    goBack(23 * HOUR);
    pass(DAY);
    EXPECT_THAT(heard, ElementsAre("day 7/0", "prize 7/0", "broom 7/0"));
}

TEST_F(Time, AHookThatIsRefusedUndoesOnlyItself) {
    const auto pay = [](Role& role) { Trade(role).take(game::ITEM_COIN_ID, 100); };
    const Hooks hooks{OnNewDay{[&](Role& role) {
                          pay(role);
                          require(false, "no");
                      }},
                      OnNewDay{pay}};
    pass(DAY);
    // Ann begins with 5000 coins. The first hook's payment is undone with its refusal and the
    // second's stands; 4800 would mean that nothing was undone, 5000 that too much was.
    EXPECT_EQ(ann.data().wealth().z(), 4900);
}

TEST_F(Time, TimersRunOnceAndMaySetTheNext) {
    world.after(2, noting("late"));
    // Runs in the first tick, at one second. The timer it sets has no delay but still waits for
    // the following tick, where it comes before the one due at two seconds.
    world.after(0.5, [this](World& world) { world.after(0, noting("next")); });
    pass(1);
    EXPECT_THAT(heard, IsEmpty());
    pass(1);
    pass(5);
    EXPECT_THAT(heard, ElementsAre("next 6/12", "late 6/12"));
}

TEST_F(Time, ANewDayRenewsPurchasesAndCountsOnlyDaysOfPlay) {
    ask<pb::OrunTouchResp>(session, "buy.zcoin", pb::OrunTouchReq());
    EXPECT_EQ(ann.data().orun_touch().cur_times(), 1);
    pass(DAY);
    EXPECT_EQ(ann.data().orun_touch().cur_times(), 0);
    EXPECT_EQ(select(session).role_data().ext_info().cont_login_days(), 2);
    session.leave();
    pass(3 * DAY);
    // She has played on the 6th, the 7th and the 10th: three days in all, but the gap starts the
    // row again at 1.
    const pb::ExtInfo info = select(session).role_data().ext_info();
    EXPECT_EQ(info.login_days(), 3);
    EXPECT_EQ(info.cont_login_days(), 1);
}

TEST_F(Time, StaminaComesBackFromTheMomentItIsSpent) {
    Trade trade(ann);
    // The hour with full stamina must not count towards recovery. After the payment 50 are left,
    // and 599 seconds bring just one back.
    pass(HOUR);
    trade.take(game::ITEM_PHYPOWER_ID, 10);
    pass(599);
    // as_const picks the data() that only reads, so the comparison itself doesn't touch the role.
    const std::string before = std::as_const(ann).data().SerializeAsString();
    EXPECT_EQ(trade.has(game::ITEM_PHYPOWER_ID), 51);
    EXPECT_EQ(std::as_const(ann).data().SerializeAsString(), before) << "asking changes nothing";
    recoverStamina(ann);
    // With the clock a day back, recovering must not take away what has already come back.
    world.clock.skip(-DAY);
    recoverStamina(ann);
    EXPECT_EQ(trade.has(game::ITEM_PHYPOWER_ID), 51);
    pass(DAY);
    EXPECT_EQ(trade.has(game::ITEM_PHYPOWER_ID), 60);
}

}  // namespace
}  // namespace server
