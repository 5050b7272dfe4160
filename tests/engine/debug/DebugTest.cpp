/*
 * Exercises the debugging tools on small scenes: text dumps of the node tree, simulated fingers
 * and keys, screenshots, outlines and counters. Most tests use the Drawing fixture, whose put
 * places a node in the scene and whose colorAt reads a pixel as text. The simulated input goes by
 * node names and reaches what a player could touch, so a covering node changes the result.
 * Outlining is a global switch and is turned off again at the end of its test.
 */
#include "engine/TempFolder.h"
#include "engine/debug/Counters.h"
#include "engine/debug/Dump.h"
#include "engine/debug/Fingers.h"
#include "engine/debug/Outlines.h"
#include "engine/debug/Screenshot.h"
#include "engine/draw/ColorLayer.h"
#include "engine/draw/Drawing.h"
#include "engine/text/Label.h"
#include "engine/ui/TextField.h"

using namespace engine;
using testing::ElementsAre;

TEST(Debug, DumpsOneLineForEachNode) {
    const auto panel = make<Node>();
    panel->setName("bag");
    panel->setSize({960, 640});
    const auto layer = make<ColorLayer>(Color{0, 0, 0, 128}, Size{10.5, 20});
    layer->setTag(3);
    layer->setPosition(1, -2);
    layer->setScale(2, 1);
    layer->setVisible(false);
    // Added first but with z 7, the layer must come after the label in the dump, which lists
    // children in drawing order.
    panel->add(layer, 7);
    panel->add(make<Label>("Lanterns"));
    const std::string text = debug::dump(*panel);
    EXPECT_THAT(
        text, testing::StartsWith("node \"bag\" at 0, 0 size 960 x 640\n    label at 0, 0 size "));
    EXPECT_THAT(text, testing::HasSubstr("  Lanterns\n"));
    EXPECT_THAT(text,
                testing::EndsWith("    color #3 at 1, -2 size 10.5 x 20 scale 2 x 1 z 7 hidden"
                                  " opacity 128\n"));
    EXPECT_THAT(debug::dumpJson(*panel),
                testing::HasSubstr(R"("content":"Lanterns","children":[]},{"kind":"color")"));
}

TEST_F(Drawing, FingersFindTheNodeThatCanBeReached) {
    std::string told;
    const auto add = [&](Node& parent, const std::string& name, double x) {
        const auto button = make<ColorLayer>(WHITE, Size{40, 40});
        button->setName(name);
        button->setPosition(x, 100);
        button->setTouch(true);
        // Each button tells its x when tapped, which distinguishes the buttons that share the name
        // "close".
        button->onTap([&told, x] { told += std::to_string(int(x)) + " "; });
        parent.add(button);
    };
    const auto window = put(make<Node>(), 0, 0);
    window->setName("window");
    add(*window, "close", 100);
    add(*window, "close", 200);
    fingers::tap("close");
    // A path of names narrows the search to the inside of "window"; the result lists the nodes
    // that took the tap.
    EXPECT_THAT(fingers::tap("window.close"), ElementsAre("close"));
    // Another one opens above, and covers it.
    const auto popup = put(make<ColorLayer>(WHITE, Size{1136, 640}), 0, 0);
    popup->setName("popup");
    // Taking touches over the whole screen, the popup makes both buttons of the window
    // unreachable, so "close" now means its own button at 300.
    popup->setTouch(true);
    add(*popup, "close", 300);
    fingers::tap("close");
    popup->remove();
    fingers::tap("close");
    // The first two taps hit the button at 100, the third the popup's, and after its removal the
    // one at 100 is found again.
    EXPECT_EQ(told, "100 100 300 100 ");
    EXPECT_THROW(fingers::tap("open"), std::runtime_error);

    std::vector<Vec2> way;
    // Returning true from began claims the finger, so that its moves are delivered here.
    root->setTouchListener({.began = [](const Touch&) { return true; },
                            .moved = [&](const Touch& touch) { way.push_back(touch.position); }});
    // 100 units in four frames make one move of 25 per frame, and the last lands exactly on the
    // target.
    fingers::drag(Vec2{500, 0}, Vec2{500, 100}, 4 * FRAME);
    EXPECT_THAT(way, ElementsAre(Vec2{500, 25}, Vec2{500, 50}, Vec2{500, 75}, Vec2{500, 100}));
}

TEST_F(Drawing, FingersTypeIntoTheFieldThatWasTapped) {
    const auto field = put(make<TextField>(), 200, 200);
    field->setName("name");
    field->setSize({200, 30});
    fingers::tap("name");
    fingers::type("灯ab");
    // Removes one whole character, the b, and leaves the wide character in front intact.
    fingers::key(Key::Backspace);
    EXPECT_EQ(field->text(), "灯a");
}

TEST_F(Drawing, ScreenshotsCanBeComparedAndOutlinesSeen) {
    const TempFolder folder;
    // 568 is half of the window's width of 1136, so a change of this layer concerns exactly half
    // of the pixels.
    const auto layer = put(make<ColorLayer>(Color{100, 100, 100, 255}, Size{568, 640}), 0, 0);
    debug::screenshot(folder / "now.png");
    // Asks for a picture two frames from now; until those steps are made below, there is nothing
    // to compare with and the difference is 1.
    debug::screenshot(folder / "later.png", 2);
    EXPECT_EQ(debug::difference(folder / "now.png", 0), 0);
    layer->setColor({105, 100, 100, 255});
    EXPECT_EQ(debug::difference(folder / "now.png"), 0);
    // Red differs by 5. The default tolerance lets that pass, a tolerance of 4 does not, and half
    // of the picture counts as different.
    EXPECT_EQ(debug::difference(folder / "now.png", 4), 0.5);
    EXPECT_EQ(debug::difference(folder / "later.png"), 1);
    director().step(2);
    EXPECT_EQ(debug::difference(folder / "later.png", 0), 0);

    debug::outline(layer);
    EXPECT_EQ(colorAt(0, 300), "255 0 0");
    // The outline is one pixel wide and lies inside the node's edge, so the next pixel keeps its
    // own colour.
    EXPECT_EQ(colorAt(1, 300), "105 100 100");
    debug::outline(layer, false);
    debug::outlineAll(debug::Outlined::Touchable);
    // The layer takes no touches yet, so this mode passes over it until setTouch below.
    EXPECT_EQ(colorAt(0, 300), "105 100 100");
    layer->setTouch(true);
    EXPECT_EQ(colorAt(0, 300), "255 0 0");
    debug::outlineAll(debug::Outlined::None);
}

TEST_F(Drawing, CountersTellWhatLives) {
    // Colour layers may already live elsewhere, so the test compares with this number instead of
    // expecting two.
    const int before = debug::counters().nodes["color"];
    const auto layer = put(make<ColorLayer>(), 0, 0);
    put(layer->clone(), 0, 0)->run(act::delay(1));
    const auto texture = std::make_shared<Texture>(Image{1, 1, {}}, "dot");
    const auto sprite = put(make<Sprite>(Picture::whole(texture)), 0, 0);
    put(sprite->clone(), 5, 5);
    director().step();
    const debug::Counters now = debug::counters();
    EXPECT_EQ(now.nodes.at("color"), before + 2);
    EXPECT_EQ(now.actions, 1);
    EXPECT_EQ(now.drawCalls, 2);  // the plain colours, then both sprites
    // The three holders are the local variable, the sprite and its clone.
    EXPECT_THAT(now.toText(), testing::AllOf(testing::HasSubstr("dot: 1 x 1, 3 holders"),
                                             testing::HasSubstr("draw calls: 2")));
}
