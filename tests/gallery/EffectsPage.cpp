/*
 * Fills two gallery pages: one of sprite effects, blending, stencils, tilt, parallax and
 * snapshots, and one of particles. On the first, each function lays its samples into its own part
 * of the same root, under a caption that tells what should be seen. The snapshots come last
 * because they are meant to show what the others have placed.
 */
#include "engine/anim/Particles.h"
#include "engine/draw/Clip.h"
#include "engine/draw/Shapes.h"
#include "engine/draw/Snapshot.h"
#include "engine/scene/Parallax.h"
#include "engine/scene/Tilt.h"
#include "tests/gallery/Gallery.h"

namespace gallery {

namespace {

void spriteEffects(Node& root) {
    caption(root, "none, grey, blur, two outlines; a grey subtree", 20, 630);
    double x = 60;
    const Picture disc = picture(100, 100, [](int x, int y) {
        // Pixels run from 0 to 99, so the middle is 49.5. A radius of 36 leaves about 14 clear
        // pixels on each side, room for the blur and the outlines to spread into.
        const bool inside = Vec2{x - 49.5, y - 49.5}.length() < 36;
        // Squares of 12 pixels alternate by the parity of their column plus row: at (50, 50) that
        // is 4 + 4, even, so gold; at (60, 50) it is 5 + 4, odd, so red.
        return inside ? (x / 12 + y / 12) % 2 ? RED : GOLD : Color{0, 0, 0, 0};
    });
    const Effect effects[] = {
        Effect::None, Effect::Grey, Effect::Blur, Effect::Outline, {Effect::Outline, 5, BLUE}};
    for (const Effect effect : effects) {
        put(root, make<Sprite>(disc), x, 560)->setEffect(effect);
        // Less than the picture's width of 100, yet the visible discs are 72 wide, so neighbours
        // overlap in their clear margins alone.
        x += 80;
    }
    const auto tree = put(root, make<Sprite>(plate(BLUE, 80)), x, 560);
    // Set on the parent alone; the ball and the label added below have colours of their own, which
    // shows whether the effect reaches children.
    tree->setTreeEffect(Effect::Grey);
    put(*tree, make<Sprite>(ball(RED, 40)), 60, 60);
    put(*tree, make<Label>("Grey", TextStyle{.size = 24, .color = GOLD}), 40, 30);
}

void blending(Node& root) {
    caption(root, "blending: normal, additive, opaque, multiplied", 560, 630);
    put(root, make<ColorLayer>(Color{120, 90, 60, 255}, Size{420, 70}), 560, 540);
    double x = 610;
    using Factor = Blend::Factor;
    for (const Blend blend : {blend::NORMAL, blend::ADDITIVE, blend::OPAQUE,
                              Blend{Factor::OtherColor, Factor::OneMinusAlpha}}) {
        const auto sprite = put(root, make<Sprite>(ball(BLUE, 80)), x, 560);
        sprite->setBlend(blend);
        // About 78 percent, so that the modes differ in how they treat alpha and not just colour.
        sprite->setOpacity(200);
        x += 100;
    }
}

void stencils(Node& root) {
    caption(root, "stencils: shape, picture, inverted, one inside another", 20, 490);
    // Places a clip with the given stencil over a gold plate of 100 and returns it, so that the
    // caller can add more to it. Lefts 120 apart leave gaps of 20 between the plates.
    const auto stencil = [&](double left, const NodePtr& shape, bool inverted) {
        const auto clip = put(root, make<Clip>(), left, 370);
        clip->setStencil(shape, 0.5);
        clip->setInverted(inverted);
        clip->add(make<Sprite>(plate(GOLD, 100)));
        clip->children().back()->setPosition(50, 50);
        return clip;
    };
    const auto circle = make<Shapes>();
    circle->fillCircle({50, 50}, 40, WHITE);
    stencil(20, circle, false);
    const auto letter = make<Label>("灯", TextStyle{.size = 90});
    letter->setPosition(50, 50);
    stencil(140, letter, false);
    // The letter already serves the clip before this one as its stencil, so this clip gets a copy;
    // the circle is cloned below for the same reason.
    stencil(260, letter->clone(), true);
    const auto outer = stencil(380, circle->clone(), false);
    const auto inner = make<Clip>();
    inner->setStencil(letter->clone());
    inner->add(make<ColorLayer>(RED, Size{100, 100}));
    // Red should show just where the letter and the circle overlap, as the inner clip lies within
    // the outer one.
    outer->add(inner);
}

void tilts(Node& root) {
    caption(root, "tilted: top away, right away; a clip inside", 560, 490);
    double x = 560;
    // The first pair turns about the horizontal axis and leans the top away; the second turns
    // about the vertical one and leans the right side away.
    for (const Vec2 angles : {Vec2{-50, 0}, {0, -50}}) {
        const auto tilt = put(root, make<Tilt>(), x, 340);
        tilt->setSize({160, 100});
        tilt->setHorizontal(angles.x);
        tilt->setVertical(angles.y);
        tilt->setAnchor(anchor::CENTER);
        // Replaces the position given to put: with the anchor in the centre, half of 160 x 100 is
        // added, so the box still spans x to x + 160 and 340 to 440. The first centre is (640,
        // 390).
        tilt->setPosition(x + 80, 390);
        const auto clip = put(*tilt, make<Clip>(Size{160, 100}), 0, 0);
        clip->add(make<ColorLayer>(BLUE, Size{200, 200}));
        put(*clip, make<Label>("Leaning", TextStyle{.size = 36}), 80, 50);
        // Hangs over the right and top edges of the clip, to show that the cut follows the tilted
        // box.
        put(*clip, make<Sprite>(ball(GOLD, 60)), 155, 90);
        x += 180;
    }
}

void parallaxes(Node& root) {
    caption(root, "parallax at -60: ratios 0, 0.5, 1", 20, 340);
    const auto parallax = put(root, make<Parallax>(), 0, 0);
    for (const double ratio : {0.0, 0.5, 1.0})
        parallax->addLayer(make<Sprite>(ball(ratio < 1 ? BLUE : GOLD, 40)), int(ratio * 10),
                           {ratio, 0}, {140 + ratio * 100, 290});
    // If a layer follows its ratio's share of this shift, the balls placed at 140, 190 and 240 end
    // up at 140, 160 and 180.
    parallax->setX(-60);
}

void snapshots(Node& root) {
    caption(root, "a snapshot of all above; blurred", 330, 340);
    for (const bool blurred : {false, true}) {
        const auto shot = snapshot::ofScreen();
        // A quarter of the 1136 x 640 screen each way, so the proportions are kept.
        shot->forceSize({284, 160});
        put(root, shot, blurred ? 780 : 480, 230);
        if (blurred) shot->setEffect(Effect::Blur);
    }
}

const Page EFFECTS("effects", [](Node& root) {
    spriteEffects(root);
    blending(root);
    stencils(root);
    tilts(root);
    parallaxes(root);
    snapshots(root);
});

const Page PARTICLES("particles", [](Node& root) {
    caption(root, "sparks, snow, a ring, smoke that moves with its emitter", 20, 630);
    const auto cloud = [&](double x, double y, ParticleStyle style) {
        return put(root, make<Particles>(std::move(style)), x, y);
    };
    // In these styles a pair is a value and how far particles may stray from it: a speed of {300,
    // 80} gives 220 to 380. The end colour has no alpha, so sparks fade out while gravity pulls
    // them down.
    cloud(150, 300,
          {.total = 200,
           .life = {1.2, 0.4},
           .angle = {0, 30},
           .speed = {300, 80},
           .startSize = {20, 6},
           .endSize = Varied<double>{4, 0},
           .startColor = {{255, 190, 80, 255}, {0, 60, 0, 0}},
           .endColor = {{255, 40, 0, 0}, {0, 0, 0, 0}},
           .gravity = {{0, -400}, {}}});
    cloud(450, 600,
          {.blend = blend::NORMAL,
           .total = 150,
           .life = {4, 1},
           .angle = {180, 15},
           .speed = {100, 40},
           .startSize = {8, 4},
           .endColor = {WHITE, {0, 0, 0, 0}},
           .source = {{0, 0}, {120, 0}}});
    // Straying by 180 about 0 covers the full circle. Speed and life do not stray, so particles of
    // one age are equally far from the middle and form a ring.
    cloud(750, 350,
          {.total = 300,
           .life = {1.5, 0},
           .angle = {0, 180},
           .speed = {120, 0},
           .startSize = {14, 0},
           .startColor = {{120, 160, 255, 255}, {0, 0, 0, 0}},
           .endColor = {{255, 80, 255, 0}, {0, 0, 0, 0}},
           .tangential = {150, 0}});
    const auto smoke = cloud(950, 200,
                             {.blend = blend::NORMAL,
                              .movement = ParticleStyle::Movement::Relative,
                              .total = 60,
                              .life = {1.5, 0.5},
                              .angle = {0, 10},
                              .speed = {60, 20},
                              .startSize = {20, 0},
                              .endSize = Varied<double>{70, 20},
                              .startColor = {{200, 200, 200, 160}, {0, 0, 0, 0}}});
    // The two moves add up to zero, so the emitter does not drift however often they repeat.
    smoke->run(act::forever(act::sequence(act::moveBy(1, {120, 0}), act::moveBy(1, {-120, 0}))));
});

}  // namespace

}  // namespace gallery
