/*
 * Shows the ways to draw a picture: whole or in part, flipped, tinted, nine-sliced, clipped, or
 * missing. Nearly all art is drawn in code, so the page depends on few files.
 */
#include "engine/draw/Clip.h"
#include "engine/draw/Pictures.h"
#include "tests/gallery/Gallery.h"

namespace gallery {

namespace {

const Page PICTURES("pictures", [](Node& root) {
    caption(root, "sprite, part of a texture, flipped, turned, tinted, half transparent", 20, 630);
    const Picture red = ball({220, 60, 50, 255}, 64);
    put(root, make<Sprite>(red), 60, 570);
    // The left half of the same 64 pixel texture.
    put(root, make<Sprite>(Picture{red.texture, {0, 0, 32, 64}}), 130, 570);
    put(root, make<Sprite>(red), 200, 570)->setFlip(true, true);
    put(root, make<Sprite>(plate({60, 140, 220, 255}, 64)), 280, 570)->setRotation(20);
    put(root, make<Sprite>(ball({220, 220, 220, 255}, 64)), 360, 570)->setColor({80, 220, 90, 255});
    put(root, make<Sprite>(red), 440, 570)->setOpacity(128);

    caption(root, "nine-slice: thirds, given borders, smaller than its borders", 20, 500);
    const Picture frame = plate({90, 120, 200, 255}, 30);
    double x = 100;
    // Without given borders the frame of 30 is cut into thirds of 10. Two borders need 20, so a
    // side of 14 tests the case where they do not fit.
    for (const Size size : {Size{160, 60}, {60, 90}, {14, 60}, {14, 14}}) {
        const auto sliced = put(root, make<Sprite>(frame), x, 430);
        sliced->setSlice();
        sliced->forceSize(size);
        x += 110;
    }
    const auto given = put(root, make<Sprite>(frame), x + 30, 430);
    given->setSlice(Borders{10, 10, 10, 10});
    given->forceSize({200, 90});

    caption(root, "colour layers", 20, 360);
    put(root, make<ColorLayer>(Color{200, 60, 60, 255}, Size{80, 50}), 20, 290);
    put(root, make<ColorLayer>(Color{60, 200, 60, 128}, Size{80, 50}), 60, 270);

    caption(root, "clip; clips inside one another; turned", 20, 250);
    for (const double turn : {0.0, 15.0}) {
        const auto clip = put(root, make<Clip>(Size{120, 80}), turn ? 300 : 40, 120);
        clip->setRotation(turn);
        clip->add(make<ColorLayer>(Color{70, 70, 110, 255}, Size{300, 300}));
        put(*clip, make<Sprite>(ball({240, 180, 40, 255}, 120)), 100, 60);
        // Reaches from 40 to 140 in height while the outer clip ends at 80, so the outer one has
        // to cut it as well.
        const auto inner = put(*clip, make<Clip>(Size{50, 100}), 10, 40);
        put(*inner, make<Sprite>(ball({40, 180, 240, 255}, 70)), 20, 20);
    }

    caption(root, "missing pictures", 560, 250);
    // The switch is not tied to a node, so it is turned on just for these two sprites and off
    // again for the pages that follow.
    pictures::setPlaceholders(true);
    put(root, make<Sprite>("View/Common/close.png"), 600, 180);
    put(root, make<Sprite>("View/Town/harbour"), 760, 180)->forceSize({160, 90});
    pictures::setPlaceholders(false);
});

}  // namespace

}  // namespace gallery
