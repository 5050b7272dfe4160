/*
 * Draws a board once, keeps its picture and shows it on pages turned to fixed degrees and on one
 * that moves.
 */
#include "engine/draw/PageTurn.h"
#include "engine/draw/Snapshot.h"
#include "tests/gallery/Gallery.h"

namespace gallery {

namespace {

const Page PAGE_TURN("page turn", [](Node& root) {
    caption(root, "a page at 15, 40, 65 and 90 percent; one that turns away and back", 20, 630);
    const auto story = make<Label>("灯笼群岛\nLantern Isles", TextStyle{.size = 60, .outline = 3});
    const auto board = put(root, make<Sprite>(plate({120, 90, 60, 255}, 300)), 568, 320);
    board->forceSize(director().screen());
    put(*board, story, 568, 320);
    const Picture page = snapshot::of(*board)->picture();
    // The picture has been taken, so the board itself need not stay.
    board->remove();
    double x = 190, y = 500;
    for (const double turned : {0.15, 0.4, 0.65, 0.9}) {
        put(root, make<PageTurn>(page, Size{340, 190}), x, y)->setTurned(turned);
        x += 370;
        // The fourth page would start at 1300, past the screen, so it wraps to the second row.
        if (x > 1136) x = 190, y -= 220;
    }
    const auto turning = put(root, make<PageTurn>(page, Size{340, 190}), 700, 280);
    // A plain pointer, because a shared one held by the node's own timer would keep the node
    // alive.
    turning->every(1, [turning = turning.get()] {
        turning->turned() < 1 ? turning->turnAway() : turning->turnBack();
    });
});

}  // namespace

}  // namespace gallery
