/*
 * Renders small scenes and compares single pixels, with the window at 1136 x 640 and y growing
 * upwards. The tests cover how the screen is fitted into the window, opacity, effects, clipping,
 * sliced pictures and touches on colour layers. colorAt with coordinates alone shows the scene as
 * it is at that moment, while colorAt on a captured image reads several points of one picture.
 * Black, "0 0 0", is the empty background.
 */
#include "engine/draw/Clip.h"
#include "engine/draw/ColorLayer.h"
#include "engine/draw/Drawing.h"
#include "engine/scene/Touches.h"

using namespace engine;

TEST_F(Drawing, TheScreenFitsIntoAnyWindow) {
    struct Case {
        int width, height;
        double screen;
        Rect shown;  // in the window of 1136 x 640
    };
    // The height stays 640 and the width follows the device: 1920 / 1080 * 640 gives 1138. It does
    // not go below 960, so the 4:3 device gets 960 and not 853. A wider screen is shrunk to the
    // window: 1387 becomes 1136 and its height 640 * 1136 / 1387 = 524, leaving 58 below and
    // above.
    for (const Case& c : {Case{1920, 1080, 1138, {0, 1, 1136, 639}},
                          {2340, 1080, 1387, {0, 58, 1136, 524}},
                          {1024, 768, 960, {88, 0, 960, 640}},
                          {1136, 640, 1136, {0, 0, 1136, 640}}}) {
        director().fitScreen(c.width, c.height);
        EXPECT_EQ(director().screen(), (Size{c.screen, 640}));
        EXPECT_EQ(window::shownPixels(), c.shown) << c.width;
        const Rect place = window::toWindow() * Rect{0, 0, c.screen, 640};
        EXPECT_NEAR(place.x, c.shown.x, 1e-6) << c.width;
        // The window counts y from the top, so the upper edge of the shown part is where the
        // mapped rectangle begins.
        EXPECT_NEAR(place.y, 640 - c.shown.top(), 1e-6) << c.width;
        EXPECT_NEAR(place.height, c.shown.height, 1e-6) << c.width;
    }
}

TEST_F(Drawing, OpacityMultipliesDownTheTreeUnlessOnlyTheParentFades) {
    const auto parent = put(make<Sprite>(plain(0, 0, 0)), 300, 300);
    parent->forceSize({200, 200});
    parent->setOpacity(128);
    const auto child = make<Sprite>(plain(255, 255, 255));
    child->forceSize({100, 100});
    child->setPosition(100, 100);
    child->setOpacity(128);
    parent->add(child);
    // The opacities multiply: 255 * (128 / 255) * (128 / 255) is about 64. The black parent adds
    // nothing of its own.
    EXPECT_EQ(colorAt(300, 300), "64 64 64");
    parent->setFadeOwnOnly(true);
    // The parent's opacity no longer reaches the child, whose own 128 remains.
    EXPECT_EQ(colorAt(300, 300), "128 128 128");
    child->setBlend(blend::ADDITIVE);
    child->setEffect(Effect::Grey);
    child->setColor({255, 0, 0, 255});
    child->setOpacity(255);
    // The colour is applied before the grey effect: pure red counts for about 0.3 of the
    // brightness, which makes 76. Adding that to the black parent changes nothing.
    EXPECT_EQ(colorAt(300, 300), "76 76 76");
    EXPECT_EQ(colorAt(10, 10), "0 0 0");
}

TEST_F(Drawing, BlursAndOutlinesReachAsFarAsTheyAreTold) {
    Image halves{20, 1, {}};  // black, white
    // Four bytes per pixel: the first 40 bytes are ten black pixels, and every fourth byte is the
    // opacity, which stays 255.
    for (int i = 0; i < 80; ++i) halves.pixels.push_back(i < 40 && i % 4 < 3 ? 0 : 255);
    const auto flag =
        put(make<Sprite>(Picture::whole(std::make_shared<Texture>(halves))), 300, 300);
    // The sprite covers 290 to 310, so black meets white at 300, and the point at 306 is six
    // pixels away. A blur of 4 does not reach it, the default one does.
    flag->forceSize({20, 20});
    flag->setEffect(Effect{Effect::Blur, 4});
    EXPECT_EQ(colorAt(306, 300), "255 255 255");
    flag->setEffect(Effect::Blur);
    EXPECT_NE(colorAt(306, 300), "255 255 255");

    const auto tile = put(make<Sprite>(plain(255, 255, 255, 255, 20)), 100, 100);
    // The tile ends at 110 and the outline of 4 at 114, so 112 lies in the outline and 116 beyond
    // it.
    tile->setEffect(Effect{Effect::Outline, 4, {255, 0, 0}});
    const Image shown = window::capture();
    EXPECT_EQ(colorAt(shown, 100, 100), "255 255 255");
    EXPECT_EQ(colorAt(shown, 112, 100), "255 0 0");
    EXPECT_EQ(colorAt(shown, 116, 100), "0 0 0");
    tile->setEffect(Effect::Outline);
    EXPECT_EQ(colorAt(112, 100), "0 0 0");
}

TEST_F(Drawing, ClipsShowWhatAllOfThemShow) {
    const auto outer = put(make<Clip>(Size{100, 100}), 100, 100);
    const auto inner = make<Clip>(Size{100, 100});
    // The inner clip covers 150 to 250 and the outer one 100 to 200. Only 150 to 200 is in both,
    // although the layer inside is far larger.
    inner->setPosition(50, 0);
    outer->add(inner);
    inner->add(make<ColorLayer>(WHITE, Size{500, 500}));
    const Image image = window::capture();
    EXPECT_EQ(colorAt(image, 140, 150), "0 0 0");
    EXPECT_EQ(colorAt(image, 160, 150), "255 255 255");
    EXPECT_EQ(colorAt(image, 210, 150), "0 0 0");
    // The rectangle is a node: actions move it, and a clone has its own.
    const auto twin = std::dynamic_pointer_cast<Clip>(outer->clone());
    outer->area().run(act::moveTo(0.1, {300, 0}));
    // Six frames are the 0.1 seconds of the move, which takes the outer area away from the point
    // at 160. The twin was cloned before and still shows it.
    director().step(6);
    EXPECT_EQ(colorAt(160, 150), "0 0 0");
    root->add(twin);
    EXPECT_EQ(colorAt(160, 150), "255 255 255");
}

TEST_F(Drawing, NineSliceKeepsItsCorners) {
    // Red corners of 2 pixels around a white middle.
    Image image{6, 6, {}};
    for (int i = 0; i < 36; ++i) {
        // Column i % 6 and row i / 6 must both lie in the outer two pixels of their side.
        const bool corner = (i % 6 < 2 || i % 6 > 3) && (i / 6 < 2 || i / 6 > 3);
        const uint8_t other = corner ? 0 : 255;
        image.pixels.insert(image.pixels.end(), {255, other, other, 255});
    }
    const auto plate =
        put(make<Sprite>(Picture::whole(std::make_shared<Texture>(image))), 200, 200);
    plate->setSlice();
    // The plate covers 150 to 250, so the first point below is its outermost corner pixel and the
    // second its middle.
    plate->forceSize({100, 100});
    const Image shown = window::capture();
    EXPECT_EQ(colorAt(shown, 150, 150), "255 0 0");
    EXPECT_EQ(colorAt(shown, 200, 200), "255 255 255");
    plate->forceSize({2, 2});  // less than the borders: only corners are left
    EXPECT_EQ(colorAt(200, 200), "255 0 0");
}

TEST_F(Drawing, ColourLayerTakesTouchesOnlyWhenSwitchedOn) {
    const auto layer = put(make<ColorLayer>(Color{0, 0, 0, 0}, Size{100, 100}), 0, 0);
    EXPECT_THAT(touches::began(0, {50, 50}), testing::IsEmpty());
    int phases = 0;
    layer->setTouch(true);
    layer->onTouch([&](TouchPhase, const Touch&) { ++phases; });
    // A layer that is fully transparent still takes the touch; the switch decides, not the
    // visibility.
    EXPECT_THAT(touches::began(0, {50, 50}), testing::ElementsAre("color"));
    touches::ended(0, {50, 50});
    // Began and ended make two calls. The touch before the switch told the listener nothing.
    EXPECT_EQ(phases, 2);
    // The clone starts with touches switched off, although the original has them on.
    EXPECT_FALSE(layer->clone()->touch());
}
