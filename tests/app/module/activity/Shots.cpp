/*
 * Sets up the activity frame and the check-in pop-up in chosen states, one picture for each shot.
 * A shot enters on a given day or level, brings about the state by recharges, deeds or claims, and
 * opens the tab last or goes on tapping within it. Nothing is compared here, so a shot leaves its
 * screen open at the end.
 */
#include "app/module/activity/Festive.h"
#include "shots/Shot.h"

namespace game::activity {

SHOT(ActivityFrame, doubleReward) {
    enterAt(30);
    runDoubleRewards({1, 5, 7, 8});
    ixo.user->activity.addPointFlag(2220001);
    open(ACTIVITY_FRAME);
    settle();
}

using namespace activity_kind;
using Tab = Festive<Shot>;

SHOT_F(Tab, ActivityFrame, dailyPay) {
    enterOnDay(1);
    recharge(PRICE_179);
    openTab(DAILY_PAY);
    claim(item("centerNode", 0).get("getButton"));
}

SHOT_F(Tab, ActivityFrame, serialCharge) {
    enterOnDay(78);
    recharge(PRICE_179);
    openTab(SERIAL_CHARGE);
}

SHOT_F(Tab, ActivityFrame, tasks) {
    enterOnDay(15);
    does({server::Deed::ARENA_FIGHT, 0, 2, 900});
    openTab(TASKS);
}

SHOT_F(Tab, ActivityFrame, carnivalLater) {
    enterOnDay(1);
    openTab(CARNIVAL);
    tap("day_btn_2");
    tap("tab_3");
}

SHOT_F(Tab, ActivityFrame, carnivalStages) {
    enterOnDay(1);
    openTab(CARNIVAL);
    tap("tab_2");
    claim(item("n_tv", 0).get("b_get"));
    // The returned row is not used; the call is made to bring the fourth row into view.
    item("n_tv", 3);
}

SHOT_F(Tab, ActivityFrame, carnivalWhole) {
    enterOnDay(1);
    openTab(CARNIVAL);
    claim(item("n_tv", 0).get("b_get"));
    tap("b_all");
}

SHOT_F(Tab, ActivityFrame, festival) {
    enterOnDay(29, 55);
    openTab(FESTIVAL_CARNIVAL);
    claim(item("n_tv", 0).get("b_get"));
    item("n_tv", 6);
}

SHOT_F(Tab, ActivityFrame, checkIn) {
    enterOnDay(1);
    openTab(CHECK_IN);
    claim("hitButton");
    back();
    skip(24h);
    openTab(CHECK_IN);
    tolerate("cell_2.icon");  // today's cell is for signing in, not for the tip
}

// For tabs that need nothing but the right day; the role has level 15 in all of them.
#define TAB_SHOT(state, day, kind)      \
    SHOT_F(Tab, ActivityFrame, state) { \
        enterOnDay(day, 15);            \
        openTab(kind);                  \
    }
TAB_SHOT(allPay, 2, ALL_PAY)
TAB_SHOT(onePay, 1, ONE_PAY)
TAB_SHOT(power, 1, POWER_GOALS)
TAB_SHOT(level, 1, LEVEL_GOALS)
TAB_SHOT(login, 1, LOGIN_GOALS)
TAB_SHOT(rebate, 8, SPENDING_GOALS)
TAB_SHOT(serialDays, 22, SERIAL_CHARGE)
TAB_SHOT(mascot, 22, MASCOT)
TAB_SHOT(sevenDays, 1, SEVEN_DAYS)

SHOT_F(Tab, NewCheckInPush, thirdDay) {
    enterOnDay(1);
    skip(24h);
    // Days are skipped one at a time, so that the second day is lived through and not jumped over.
    skip(24h);
    open(NEW_CHECK_IN_PUSH);
    settle();
    claim(saying("Claim"));
}

SHOT_F(Tab, ActivityFrame, noTasks) {
    enterOnDay(1);
    // The list names a single activity of kind 212, from 2120099 / 10000, which leaves the
    // carnival's tab without tasks.
    pb::ActivityList list;
    list.add_activity_list()->set_id(2120099);
    parseActivityList(list);
    openTab(CARNIVAL);
}

SHOT(ActivityFrame, empty) {
    enterAt(30);
    ixo.user->activity.current.clear();
    open(ACTIVITY_FRAME);
}

}  // namespace game::activity
