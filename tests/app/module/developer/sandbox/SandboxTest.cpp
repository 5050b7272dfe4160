/*
 * Plays through the test scene and the parallax demo. The first test follows the effects, then
 * stacks bag screens and pops one to see it cached. The second lets the demo run and compares
 * positions at fixed times, so its waits and its numbers belong together.
 */
#include "app/Play.h"
#include "app/Registry.h"
#include "app/manager/LayerManager.h"
#include "app/module/developer/sandbox/Options.h"
#include "app/module/developer/sandbox/ParallaxUIController.h"

using namespace game;

namespace {

/// The game has no way to the demo of scenery in depth.
constexpr ScreenRow DEMO{
    .name = "Parallax", .path = "test.Parallax", .make = screen<developer::ParallaxUIController>};

class Sandboxes : public Play {};

TEST_F(Sandboxes, TheSceneTriesEffectsAndItsBagsStackUp) {
    enter();
    open(developer::TEST_SCENE);
    tap("btn_blur");
    EXPECT_TRUE(shows("blurred"));
    tap("btn_animation");
    tap("btn_tip");
    EXPECT_TRUE(says("This is a tip ["));
    EXPECT_FALSE(shows("blurred"));

    tap("btn_bag");
    EXPECT_TRUE(says("item 1"));
    tap("btn_add_tab");
    tap("btn_rm_tab");
    EXPECT_TRUE(shows("tab_black"));
    EXPECT_FALSE(shows("tab_red"));
    tap("btn_pop_parent");
    tap("btn_bag_2");
    EXPECT_TRUE(says("BAG 2"));
    EXPECT_EQ(ixo.layers->uiLayer->order().size(), 2u);
    tap(ixo.layers->uiLayer->subForPath("app.module.test.BagUIController.2")->get("btn_pop"));
    EXPECT_EQ(ixo.layers->cacheCount(), 1);
}

TEST_F(Sandboxes, TheDemoWalksThroughThreeWavesAndRests) {
    // Registers the row before the screen is opened by name, and has to live until the test ends.
    const Screens::Substitute row(DEMO);
    enter();
    const Controller& demo = open("Parallax");
    wait(5s);
    picture("parallax");
    // After 5 s the expected place is 568 - 768 - 250 = -450.
    EXPECT_NEAR(demo.get("parallax").position().x, 568 - 768 - 250, 0.01);
    wait(29s);
    EXPECT_EQ(demo.find("HARM"), nullptr);
    EXPECT_NEAR(demo.get("HELP").position().x, 260 + 2568, 0.01);
}

}  // namespace
