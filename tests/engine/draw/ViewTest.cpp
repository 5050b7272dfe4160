/*
 * Checks the drawn result of clips, tilted nodes, snapshots, picture sequences and page turns,
 * mostly by reading pixels from a captured window. The sample points are chosen so that a wrong
 * shape, place or direction gives another colour. Where time matters, the director is stepped
 * frame by frame, and callbacks are noted in a string to show when they came.
 */
#include "engine/TempFolder.h"
#include "engine/draw/Clip.h"
#include "engine/draw/ColorLayer.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/PageTurn.h"
#include "engine/draw/Pictures.h"
#include "engine/draw/Shapes.h"
#include "engine/draw/Snapshot.h"
#include "engine/files/Files.h"
#include "engine/scene/Parallax.h"
#include "engine/scene/Tilt.h"
#include "engine/scene/Touches.h"

using namespace engine;

TEST_F(Drawing, StencilsShowWhatLiesInsideOrOutsideTheirShape) {
    const auto clip = put(make<Clip>(), 100, 100);
    const auto circle = make<Shapes>();
    circle->fillCircle({50, 50}, 40, WHITE);
    clip->setStencil(circle);
    clip->add(make<ColorLayer>(WHITE, Size{100, 100}));
    // The clip stands at 100, 100, so the circle's centre is at 150, 150 on the screen. The point
    // 103, 103 lies about 66 from it, beyond the radius of 40 but still on the white layer.
    const auto look = [&] {
        const Image image = window::capture();
        return colorAt(image, 150, 150) + ", " + colorAt(image, 103, 103);
    };
    EXPECT_EQ(look(), "255 255 255, 0 0 0");
    clip->setInverted(true);
    EXPECT_EQ(look(), "0 0 0, 255 255 255");
    // Inside another one that shows only the right half.
    const auto half = put(make<Clip>(Size{100, 200}), 150, 50);
    half->setRotation(0.01);
    clip->reparent(*half);
    // With its new parent at 150, 50 this puts the clip back at about 100, 100, so the same points
    // can be compared. Now 103, 103 is cut off by the outer clip, which begins near x = 150, and
    // 150, 150 by the inverted circle. 197, 197 is inside the outer clip and outside the circle,
    // so it shows.
    clip->setPosition(-50, 50);
    EXPECT_EQ(look(), "0 0 0, 0 0 0");
    EXPECT_EQ(colorAt(197, 197), "255 255 255");
}

TEST_F(Drawing, ATiltedNodeIsTouchedWhereItIsSeen) {
    const auto tilt = put(make<Tilt>(), 568, 320);
    tilt->setSize({400, 400});
    tilt->setAnchor(anchor::CENTER);
    const auto layer = make<ColorLayer>(WHITE, Size{400, 400});
    layer->setTouch(true);
    tilt->add(layer);
    tilt->setHorizontal(-60);  // the top edge leans away
    const Rect seen = layer->screenRect();
    EXPECT_LT(seen.height, 260);
    EXPECT_GT(seen.width, 400);  // the lower edge is nearer
    const Vec2 top = layer->toScreen({200, 380}), corner = layer->toScreen({10, 390});
    // Untilted, this corner would be at x = 378; leaning away moves it towards the middle.
    EXPECT_GT(corner.x, 380);
    const Image image = window::capture();
    struct Case {
        Vec2 point;
        bool hit;
    };
    // Both misses lie inside the untilted square, 368 to 768 by 120 to 520, so a touch test on
    // flat bounds would fail here. The same points are compared with the picture, which ties touch
    // to sight.
    for (const Case& c : {Case{top, true},
                          {corner + Vec2{3, -3}, true},
                          {{375, 415}, false},
                          {{568, 515}, false}}) {
        EXPECT_EQ(touches::began(0, c.point).size(), size_t(c.hit))
            << c.point.x << " " << c.point.y;
        touches::ended(0, c.point);
        EXPECT_EQ(colorAt(image, int(c.point.x), int(c.point.y)), c.hit ? "255 255 255" : "0 0 0");
    }
    // The way back from the screen has to undo the perspective, too.
    const Vec2 back = layer->fromScreen(top);
    EXPECT_NEAR(back.x, 200, 1e-6);
    EXPECT_NEAR(back.y, 380, 1e-6);
}

TEST(Parallax, LayersFollowByTheirRatio) {
    const auto parallax = make<Parallax>();
    const auto layer = make<Node>();
    parallax->addLayer(layer, 0, {0.5, 1}, {20, 0});
    parallax->setPosition(-500, -10);
    // The layer ends at the parent's position times its ratio plus its offset: -500 * 0.5 + 20 =
    // -230 and -10 * 1 + 0 = -10.
    EXPECT_EQ(parallax->toParent() * layer->position(), (Vec2{-230, -10}));
    const NodePtr twin = parallax->clone();
    twin->setPosition(100, 0);
    // The clone carries its own ratio and offset: 100 * 0.5 + 20 = 70.
    EXPECT_EQ(twin->toParent() * twin->children()[0]->position(), (Vec2{70, 0}));
    parallax->setRatio(*layer, {0, 0});
    EXPECT_EQ(parallax->toParent() * layer->position(), (Vec2{20, 0}));
}

TEST_F(Drawing, SnapshotsShowTheScreenOrOneNode) {
    put(make<ColorLayer>(Color{255, 0, 0, 255}, Size{300, 640}), 0, 0);
    // Half transparent blue over red gives 127 0 128 where they overlap, x 200 to 300 and y 500 to
    // 600.
    const auto blue = put(make<ColorLayer>(Color{0, 0, 255, 128}, Size{100, 100}), 200, 500);
    const auto all = snapshot::ofScreen(), one = snapshot::of(*blue);
    EXPECT_EQ(all->size(), director().screen());
    root->removeChildren();
    // A snapshot as large as the screen, put at its middle, covers it exactly, so colours must
    // return to their old points. 250, 90 mirrors 250, 550 and would turn purple if the picture
    // were upside down.
    const auto shown = put(all, 568, 320);
    EXPECT_EQ(colorAt(250, 550), "127 0 128");
    EXPECT_EQ(colorAt(250, 90), "255 0 0");
    shown->remove();
    // The snapshot of one node also keeps the node's place on the screen, without the red behind
    // it: blue at alpha 128 over black gives 0 0 128.
    put(one, 568, 320);
    EXPECT_EQ(colorAt(250, 550), "0 0 128");
    EXPECT_EQ(colorAt(250, 90), "0 0 0");

    TempFolder folder;
    files::setWritableFolder(folder.path());
    std::string saved;
    snapshot::save(*all, "shots/all.jpg",
                   [&](bool good, const std::string& path) { saved = good ? path : "failed"; });
    // Saving reports in a later frame, not inside the call.
    EXPECT_EQ(saved, "");
    director().step();
    EXPECT_EQ(saved, folder / "shots/all.jpg");
    EXPECT_EQ(Sprite("shots/all.jpg").size(), director().screen());
}

TEST_F(Drawing, PicturesFollowOneAnother) {
    const auto sprite = put(make<Sprite>(plain(1, 2, 3, 255, 7)), 0, 0);
    TempFolder folder;
    files::addRoot(folder.path());
    // Picture i is i pixels wide, so each digit in the string below names the picture shown in
    // that frame.
    for (int i = 1; i <= 3; ++i)
        ASSERT_TRUE(pictures::save({i, 1, std::vector<uint8_t>(size_t(i) * 4, 255)},
                                   folder / ("fire_" + std::to_string(i) + ".png")));
    const auto widths = [&](int frames) {
        std::string seen;
        for (int i = 0; i < frames; ++i) {
            director().step();
            seen += std::to_string(int(sprite->width()));
        }
        return seen;
    };
    sprite->run(act::pictures("fire", 3, 2 * FRAME, 2, true));
    // Three pictures of two frames, played twice, take 12 frames. The first step already counts,
    // so picture 1 is seen once at the start, and the twelfth step brings back the 7 pixel picture
    // the sprite had before.
    EXPECT_EQ(widths(13), "1223311223377");
    files::removeRoot(folder.path());
}

TEST_F(Drawing, APageCurlsAwayAndComesBack) {
    const auto page = put(make<PageTurn>(plain(255, 255, 255), Size{400, 300}), 568, 320);
    const auto seen = [&] {
        const Image image = window::capture();
        // The page reaches from x = 368 to 768. One point is near its left edge and one near its
        // right, where the curl begins.
        return colorAt(image, 400, 320) + ", " + colorAt(image, 740, 320);
    };
    std::string told;
    page->turnAway([&] { told += "away"; });
    EXPECT_EQ(seen(), "255 255 255, 255 255 255");
    director().step(10);
    EXPECT_EQ(seen(), "255 255 255, 0 0 0");
    // 10 + 19 = 29 frames are still one short of the 30 that a turn takes; the callback comes with
    // the last.
    director().step(19);
    EXPECT_EQ(told, "");
    director().step();
    EXPECT_EQ(told, "away");
    EXPECT_EQ(seen(), "0 0 0, 0 0 0");
    page->turnBack([&] { told += " back"; });
    director().step(30);
    EXPECT_EQ(told, "away back");
    EXPECT_EQ(seen(), "255 255 255, 255 255 255");
}
