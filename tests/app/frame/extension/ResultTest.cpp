/*
 * Loads a small screen built on ResultController and steps through its star effect, checking at
 * given times how many stars are shown, whether the screen is locked and whether a speech bubble
 * appeared. The number of earned stars travels from loadUI through the screen's arguments into
 * playEffect.
 */
#include "app/components/figures/BubbleDialog.h"
#include "app/config/table/TableFiles.h"
#include "app/config/text/Language.h"
#include "app/extension/mvc/ResultController.h"
#include "app/frame/Frame.h"
#include "app/model/UserInfoCache.h"
#include "app/utils/Shaker.h"

using namespace game;

namespace {

struct Ending {
    int stars = 0;
    bool over = false;
};
constexpr Screen<Ending> RESULT{"TestResult"};

class Result : public ResultController {
public:
    using ResultController::lock;
    bool done = false;

    int starsShown() const {
        int shown = 0;
        for (int i = 1; i <= 5; ++i)
            shown += effect().get("img_result.stars.effect_" + std::to_string(i)).visible();
        return shown;
    }
    bool bubble() const {
        return std::ranges::any_of(effect().children(), [](const auto& child) {
            return dynamic_cast<const BubbleDialog*>(child.get()) != nullptr;
        });
    }

private:
    void viewDidLoad() override {
        initEffect({.over = arguments(RESULT).over});
        playEffect(arguments(RESULT).stars, {}, [this] { done = true; });
    }
};
// Nothing names this object again: building it before the tests run is what lets loadUI find
// RESULT.
const Screens resultScreens{{.name = RESULT, .path = "test.Result", .make = screen<Result>}};

class Results : public Frame {
protected:
    Results() {
        // The shared pointers are set to members, which are complete by now; tables stands before
        // language, which is built from it.
        ixo.data = &tables;
        ixo.lan = &language;
        ixo.user = &user;
        ixo.shaker = &shaker;
    }
    void seconds(double time) { frames(int(time * 60)); }

    Tables tables{gameTables()};
    Language language{tables};
    UserInfoCache user;
    Shaker shaker;
};

}  // namespace

TEST_F(Results, ThievesTakeTheStarsThatWereNotEarned) {
    auto& screen = static_cast<Result&>(*game.loadUI(RESULT, {.stars = 3}));
    EXPECT_TRUE(screen.lock);
    // All five stars are shown first, although three were earned. After 4.3 s two are gone, but
    // the lock holds until the effect calls back.
    seconds(2.1);
    EXPECT_EQ(screen.starsShown(), 5);
    seconds(2.2);
    EXPECT_EQ(screen.starsShown(), 3);
    EXPECT_TRUE(screen.lock);
    seconds(0.5);
    EXPECT_TRUE(screen.done);
    EXPECT_FALSE(screen.lock);
    EXPECT_TRUE(screen.bubble());
}

TEST_F(Results, FiveStarsStay) {
    auto& screen = static_cast<Result&>(*game.loadUI(RESULT, {.stars = 5}));
    // With nothing to take away the effect is done sooner, and 4 s more bring no bubble.
    seconds(2.2);
    EXPECT_TRUE(screen.done);
    EXPECT_EQ(screen.starsShown(), 5);
    seconds(4);
    EXPECT_FALSE(screen.bubble());
}
