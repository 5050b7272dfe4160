/*
 * Shows shapes, progress bars and digit fonts in three bands of one page, each filled by its own
 * function. Progress samples come from a helper that places a bar and moves on to the next column.
 * The digit strip is painted here from the engine's own font, so that its cells are known exactly.
 */
#include "engine/draw/Progress.h"
#include "engine/draw/Shapes.h"
#include "engine/text/BitmapFont.h"
#include "engine/text/DigitStrip.h"
#include "tests/gallery/Gallery.h"

namespace gallery {

namespace {

constexpr int CELL_WIDTH = 22, CELL_HEIGHT = 34;

/// "0" to ";" side by side, each in a cell of its own colour.
Picture digits() {
    Image strip = image(12 * CELL_WIDTH, CELL_HEIGHT, [](int x, int) {
        return x / CELL_WIDTH % 2 ? Color{60, 70, 100, 255} : Color{80, 90, 130, 255};
    });
    for (int i = 0; i < 12; ++i) {
        // The two characters after 9 are the colon and the semicolon, so 12 steps from 0 reach
        // both.
        const std::string digit(1, char('0' + i));
        const faces::Letters drawn = faces::draw(faces::runs("", digit).front(), 28, 0, 0);
        // Copies the glyph as hard white: a pixel whose first channel is above 127 sets all four
        // bytes to 255, the rest keep the cell's colour. Glyphs start 3 pixels into their cell, so
        // the first pixel of digit 2 goes to column 2 * 22 + 3 = 47.
        for (int y = 0; y < std::min(drawn.image.height, CELL_HEIGHT); ++y)
            for (int x = 0; x < std::min(drawn.image.width, CELL_WIDTH); ++x)
                if (drawn.image.pixels[size_t(y * drawn.image.width + x) * 4] > 127)
                    std::fill_n(&strip.pixels[size_t(y * strip.width + i * CELL_WIDTH + x + 3) * 4],
                                4, 255);
    }
    return Picture::whole(std::make_shared<Texture>(strip, "digits"));
}

void lines(Node& root) {
    caption(root, "lines of 1, 2 and 6, outlines, areas, circles, polygons", 20, 630);
    const auto shapes = put(root, make<Shapes>(), 20, 440);
    for (const double width : {1.0, 2.0, 6.0}) {
        // Thicker lines sit lower to stay apart: widths 1, 2 and 6 lie at 140, 130 and 90. The
        // gold ones slant, to show edges that do not follow the pixel rows.
        shapes->drawLine({0, 150 - width * 10}, {120, 150 - width * 10}, width, WHITE);
        shapes->drawLine({0, 60 - width * 8}, {120, 80 - width * 3}, width, GOLD);
    }
    shapes->drawRect({150, 90, 80, 60}, 1, WHITE);
    shapes->drawRect({150, 10, 80, 60}, 5, RED);
    shapes->fillRect({260, 90, 80, 60}, BLUE);
    shapes->fillCircle({300, 40}, 32, GREEN);
    shapes->drawCircle({400, 120}, 32, 1, WHITE);
    shapes->drawCircle({400, 40}, 32, 6, GOLD);
    // Tips and notches alternate about the origin, so the outline is concave and tests more than a
    // convex fill would.
    const std::vector<Vec2> star{{0, 40},  {10, 12},   {40, 12},  {16, -6},  {25, -36},
                                 {0, -18}, {-25, -36}, {-16, -6}, {-40, 12}, {-10, 12}};
    std::vector<Vec2> filled, drawn;
    for (const Vec2 point : star) {
        filled.push_back(point + Vec2{500, 110});
        drawn.push_back(point + Vec2{600, 110});
    }
    shapes->fillPolygon(filled, GOLD);
    shapes->drawPolygon(drawn, 3, RED);
    const auto turned = put(root, make<Shapes>(), 760, 480);
    turned->fillRect({0, 0, 100, 60}, {90, 150, 250, 128});
    turned->drawRect({0, 0, 100, 60}, 2, WHITE);
    turned->setRotation(-12);
}

void progress(Node& root) {
    caption(root, "progress at 30 and 70: left, right, top, bottom, from the middle, radial", 20,
            410);
    const Picture plain = plate(BLUE, 60);
    for (const double percent : {30.0, 70.0}) {
        double x = 60;
        const double y = percent < 50 ? 360 : 290;
        // Places a bar with a faint copy of its full picture, so the missing part can be seen,
        // then moves x one column on. The bar is returned for the caller to set its direction.
        const auto bar = [&](const Picture& picture) {
            const auto progress = put(root, make<Progress>(picture), x, y);
            put(root, make<Sprite>(picture), x, y)->setOpacity(40);
            progress->setPercent(percent);
            x += 80;
            return progress;
        };
        using From = Progress::From;
        for (const From from : {From::Left, From::Right, From::Top, From::Bottom})
            bar(plain)->setFrom(from);
        bar(plain)->setGrowth(anchor::CENTER, true, false);
        bar(plain)->setGrowth(anchor::CENTER, true, true);
        bar(ball(GOLD, 60))->setRadial(true);
        const auto back = bar(ball(GOLD, 60));
        back->setRadial(true);
        back->setReversed(true);
        // Extra room, as the next bar is 200 wide: the last round one ends at 650 and this one,
        // centred on 770, starts at 670.
        x += 40;
        const auto sliced = put(root, make<Progress>(plate(GREEN, 30)), x + 30, y);
        sliced->setSlice();
        sliced->forceSize({200, 24});
        sliced->setPercent(percent);
    }
}

void digitStrips(Node& root) {
    caption(root, "digit strip, with a gap; bitmap font", 20, 230);
    const Size cell{CELL_WIDTH, CELL_HEIGHT};
    put(root, make<DigitStrip>(digits(), cell), 160, 180)->setText("0123456789:;");
    // The strip has no cell for x, which should leave a gap between 2 and 3.
    put(root, make<DigitStrip>(digits(), cell), 400, 180)->setText("12x3");
    put(root, make<BitmapText>("gold.fnt", "+1250 灯"), 600, 180);
}

const Page SHAPES("shapes", [](Node& root) {
    lines(root);
    progress(root);
    digitStrips(root);
});

}  // namespace

}  // namespace gallery
