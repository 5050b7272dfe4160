/*
 * Plays the effect of a result screen with a given number of stars and checks its timing. Opening
 * the screen passes an Ending as arguments; once the view has loaded, the screen starts the effect
 * and sets a flag when the effect reports its end. The tests then step through time and read the
 * visible stars, the lock and the speech bubble from the running effect.
 */
#include "app/Play.h"
#include "app/components/figures/BubbleDialog.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/results/ResultController.h"
#include "engine/scene/Director.h"

using namespace game;

namespace {

struct Ending {
    int stars = 0;
    bool over = false;
};
constexpr Screen<Ending> RESULT{"TestResult"};

class Result : public common::ResultController {
public:
    using ResultController::lock;
    bool done = false;

    int starsShown() const {
        int shown = 0;
        // Star nodes are numbered from 1, and each visible one adds 1 to the sum.
        for (int i = 1; i <= 5; ++i)
            shown += effect().get("img_result.stars.effect_" + std::to_string(i)).visible();
        return shown;
    }
    const BubbleDialog* bubble() const { return common::childOf<BubbleDialog>(effect()); }

private:
    void viewDidLoad() override {
        initEffect({.over = arguments(RESULT).over});
        playEffect(arguments(RESULT).stars, {}, [this] { done = true; });
    }
};
const Screens resultScreens{{.name = RESULT, .path = "test.Result", .make = screen<Result>}};

class Results : public Play {
protected:
    void SetUp() override { enter(); }
    // The cast holds because RESULT is registered with Result as its controller.
    static Result& end(Ending how) { return static_cast<Result&>(*ixo.game->loadUI(RESULT, how)); }
};

}  // namespace

TEST_F(Results, ThievesTakeTheStarsThatWereNotEarned) {
    const Result& screen = end({.stars = 3});
    EXPECT_TRUE(screen.lock);
    wait(2.1s);
    // The effect first shows five stars and then takes the surplus away, so the true count of 3
    // can be read only in the second check.
    EXPECT_EQ(screen.starsShown(), 5);
    wait(2.2s);
    EXPECT_EQ(screen.starsShown(), 3);
    // The stars are right by now, but the screen stays locked until the effect has ended.
    EXPECT_TRUE(screen.lock);
    wait(0.5s);
    EXPECT_TRUE(screen.done);
    EXPECT_FALSE(screen.lock);
    ASSERT_TRUE(screen.bubble());
    const engine::Vec2 place = screen.bubble()->position() - engine::director().centre();
    EXPECT_EQ(place, (engine::Vec2{-160, -40}));
}

TEST_F(Results, FiveStarsStay) {
    const Result& screen = end({.stars = 5});
    wait(2.2s);
    // With nothing to take away the end comes about two seconds sooner, and no bubble follows even
    // after a further wait.
    EXPECT_TRUE(screen.done);
    EXPECT_EQ(screen.starsShown(), 5);
    wait(4s);
    EXPECT_FALSE(screen.bubble());
}
