/*
 * Takes pictures of the promotional windows that open outside the activity frame: first recharge
 * gifts, time online, VIP points, featured activities and the welcome. Most shots first set the
 * VIP score or the day of the server's life, as the windows show what is reached by it.
 */
#include "app/module/store/vip/Patron.h"
#include "shots/Shot.h"

namespace game::activity {

namespace {

class Promotion : public Patron<Shot> {
protected:
    void openFeatured() {
        TopOptions featured;
        // Only activities with pictures are passed on, in the order of the list. On a day without
        // any the window opens with an empty list, which is a state of its own.
        for (const Activity& each : ixo.user->activity.current)
            if (!each.message->pic_list().empty()) featured.list.push_back(each);
        open(ACTIVITY_TOP, featured);
        tolerate("pages");
    }
};

}  // namespace

SHOT_F(Promotion, ActivityFirstA, offered) {
    enterWithScore(0);
    open(ACTIVITY_FIRST_A);
}

SHOT_F(Promotion, ActivityFirstB, reached) {
    enterWithScore(2000);
    open(ACTIVITY_FIRST_B, {5});
}

SHOT_F(Promotion, ActivityFirstC, ahead) {
    enterWithScore(0);
    open(ACTIVITY_FIRST_C, {7});
}

SHOT_F(Promotion, ActivityFirstD, ahead) {
    enterWithScore(0);
    open(ACTIVITY_FIRST_D, {11});
}

SHOT_F(Promotion, ActivityFirstE, ahead) {
    enterWithScore(0);
    open(ACTIVITY_FIRST_E, {21});
}

SHOT_F(Promotion, ActivityTimeOnline, counting) {
    enterWithScore(0);
    open(ACTIVITY_TIME_ONLINE);
    settle();
}

SHOT_F(Promotion, ActivityTimeOnline, ready) {
    enterWithScore(0);
    // The time passes before the window opens, so that it shows the reward as ready instead of
    // counting down.
    skip(6min);
    open(ACTIVITY_TIME_ONLINE);
    settle();
}

SHOT_F(Promotion, ActivityVipExp, below) {
    enterWithScore(700);
    open(ACTIVITY_VIP_EXP);
}

SHOT_F(Promotion, ActivityVipExp, highest) {
    enterWithScore(300'000);
    open(ACTIVITY_VIP_EXP);
    claim("getButton");
}

SHOT_F(Promotion, ActivityTop, pet) {
    enterOnDay(2);
    openFeatured();
}

SHOT_F(Promotion, ActivityTop, several) {
    enterOnDay(22);
    openFeatured();
    tap("dot_3");
    wait(0.5s);
}

SHOT_F(Promotion, ActivityTop, empty) {
    enterOnDay(1);
    openFeatured();
}

SHOT(ActivityWelcome, second) {
    open(ACTIVITY_WELCOME);
    tap("meButton");
}

}  // namespace game::activity
