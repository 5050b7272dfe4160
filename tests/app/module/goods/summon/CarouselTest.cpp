/*
 * Turns the pair of eggs on the summon screen by drags, taps and guide tags and checks where they
 * stop. The fixture has the screen open before a test body starts, and the tests read the angle
 * and the front egg from its round node once the movement has had time to end.
 */
#include "app/module/goods/summon/Luck.h"
#include "app/module/goods/summon/Rounds.h"
#include "engine/debug/Fingers.h"

namespace game::summon {
namespace {

class Eggs : public WithLuck<Play> {
protected:
    Eggs() {
        enterWithMoney();
        open(SUMMON, {SummonKind::Summon_SPECIAL});
    }
    static Round& round() { return node<Round>("round"); }
    static void turn(double by) {
        const engine::Vec2 from = node("egg_1").screenRect().centre();
        engine::fingers::drag(from, from + engine::Vec2{by, 0});
        wait(0.6s);
    }
};

TEST_F(Eggs, ADragEndsAtTheNearestStop) {
    // Each drag starts at angle 0 with egg 1 in front. A drag of 90 falls back to 0, while 100
    // goes on to 180. The tolerance of 1e-6 keeps 180.5, which stays put, apart from 180.
    const struct {
        double by, angle;
        int front;
    } DRAGS[] = {{100, 180, 2}, {90, 0, 1},        {-100, -180, 2},
                 {-60, 0, 1},   {180.5, 180.5, 2}, {179.5, 180, 2}};
    for (const auto& drag : DRAGS) {
        round().moveEggsByIndex(1);
        turn(drag.by);
        EXPECT_NEAR(round().angle(), drag.angle, 1e-6) << drag.by;
        EXPECT_EQ(round().frontEgg(), drag.front) << drag.by;
    }
}

TEST_F(Eggs, ATapBringsTheOtherEggForwardUnlessTheyAreFrozen) {
    EXPECT_EQ(round().frontEgg(), 1);
    const double before = round().angle();
    round().disable();
    tap("egg_2");
    turn(120);
    EXPECT_EQ(round().angle(), before);

    round().enable();
    tap("egg_2");
    wait(0.5s);
    EXPECT_EQ(round().angle(), before + 180);
    EXPECT_TRUE(says("1980"));
}

TEST_F(Eggs, ADrawWhileTheyTurnHatchesTheEggThatWasPaidFor) {
    // The late reply leaves the draw pending while the eggs turn. The 500'000 - 320'000 = 180'000
    // coins charged belong to egg 1.
    delay("summon.chou", 0.6s);
    engine::fingers::tap("egg_2");
    engine::fingers::tap("btn_ten");
    settle();
    wait(1s);
    EXPECT_EQ(player().zcoin, 320'000);
    EXPECT_EQ(round().frontEgg(), 1);
    EXPECT_TRUE(until([] { return shows(SUMMON_RESULT); }));
}

TEST_F(Eggs, AGuidesTagFixesItsEggUntilTheFirstDraw) {
    const auto reopenWith = [](const char* tag) {
        ixo.game->closeUI(SUMMON, false);
        ixo.game->setGuideTag(tag);
        open(SUMMON);
    };
    reopenWith("summon_egg_2");
    tap("egg_1");
    EXPECT_EQ(round().frontEgg(), 2);
    reopenWith("summonex_egg_1");
    EXPECT_EQ(round().frontEgg(), 2);
    reopenWith("summon_egg_1");
    EXPECT_EQ(round().frontEgg(), 1);

    // Without coins the ten cannot be paid for, yet pressing the button is enough to free the
    // eggs.
    give(ITEM_COIN_ID, -500'000);
    tap("btn_ten");
    back();
    tap("egg_2");
    wait(0.5s);
    EXPECT_EQ(round().frontEgg(), 2);
}

}  // namespace
}  // namespace game::summon
