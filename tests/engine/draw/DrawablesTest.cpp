/*
 * Checks the drawables that are more than a picture: rich text, digit strips, progress bars,
 * shapes, bitmap fonts and particles. Layout is tested by sizes and bounding boxes, the rest by
 * pixels of the rendered window. Pictures are built in memory with colours that tell their parts
 * apart, and fonts and particle styles are read from files in a temporary folder. That folder must
 * be added as a root before reading and removed again at the end, since the roots are global.
 */
#include "engine/TempFolder.h"
#include "engine/anim/Particles.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/Pictures.h"
#include "engine/draw/Progress.h"
#include "engine/draw/Shapes.h"
#include "engine/files/Files.h"
#include "engine/text/BitmapFont.h"
#include "engine/text/DigitStrip.h"
#include "engine/text/Label.h"
#include "engine/text/RichText.h"

using namespace engine;

namespace {

// An empty node that has a size but draws nothing, enough to take up room in a line of text.
std::shared_ptr<Node> box(double width, double height) {
    const auto node = make<Node>();
    node->setSize({width, height});
    return node;
}

}  // namespace

TEST(RichText, LinesAreAsHighAsTheirTallestElementAndBreakBetweenWords) {
    RichText text({.size = 20});
    const double line = Label("x", {.size = 20}).height();
    text.append({.text = "two "});
    text.append({.text = "wo"});
    text.append({.text = "rds"});  // one word with the element before it
    const Size oneLine = text.size();
    EXPECT_NEAR(oneLine.width, Label("two words", {.size = 20}).width(), 1);
    EXPECT_EQ(oneLine.height, line);
    // One unit too narrow for the whole line. The break falls at the space, and "wo" and "rds"
    // move down together, because a border between elements is no place to break.
    text.setWrap(oneLine.width - 1);
    EXPECT_EQ(text.lineCount(), 2);
    EXPECT_NEAR(text.textSize().width, Label("words", {.size = 20}).width(), 1);

    const auto icon = box(30, 50), far = box(30, 10);
    // An anchor in the middle must not shift the icon within its line; its bounding box is what
    // gets placed.
    icon->setAnchor(anchor::CENTER);
    text.insert(1, {.node = icon, .tag = 7});
    text.append({.node = far});
    text.setLineSpacing(5);
    // "two"; the icon with the word behind it; the small box.
    EXPECT_EQ(text.height(), line + 5 + 50 + 5 + 10);
    // Measured from the bottom: the last line is 10 high, then come 5 of spacing and the icon's
    // line.
    EXPECT_EQ(icon->boundingBox().y, 5 + 10);
    EXPECT_EQ(far->boundingBox().y, 0);
    icon->remove();
    // Removing the node itself also takes its element out of the text, which leaves four of five.
    EXPECT_EQ(text.elements().size(), 4u);
    // With the icon gone, the small box fits behind "words" and is lower than that line, so two
    // lines of text with one spacing remain.
    EXPECT_EQ(text.height(), 2 * line + 5);
    text.clear();
    EXPECT_EQ(text.textSize(), Size());
    EXPECT_TRUE(text.children().empty());
}

TEST(RichText, ACloneHasItsOwnElements) {
    const auto text = make<RichText>();
    text->append({.node = box(10, 10)});
    text->append({.text = "a\nb"});
    const auto twin = std::dynamic_pointer_cast<RichText>(text->clone());
    EXPECT_EQ(twin->size(), text->size());
    // The element must point to the twin's own child; a pointer to the original's box would tie
    // the two texts together.
    EXPECT_EQ(twin->elements()[0].node, twin->children()[0]);
    twin->removeElement(0);
    EXPECT_EQ(text->elements().size(), 2u);
}

TEST_F(Drawing, DigitStripShowsTheCellOfEachCharacter) {
    // The cell of the digit n is red with a value of 20 n.
    Image strip{120, 23, {}};
    // i % 120 is the column, and divided by 10 it gives the cell, so the strip holds twelve cells
    // with reds from 0 to 220.
    for (int i = 0; i < 120 * 23; ++i)
        strip.pixels.insert(strip.pixels.end(), {uint8_t(i % 120 / 10 * 20), 0, 0, 255});
    const auto digits =
        put(make<DigitStrip>(Picture::whole(std::make_shared<Texture>(strip)), Size{10, 23}), 0, 0);
    digits->setAnchor({0, 0});
    digits->setText("12:3x4");
    EXPECT_EQ(digits->size(), (Size{60, 23}));
    const Image image = window::capture();
    // The colon follows 9 in the character set and so takes cell 10, red 200. The x lies beyond
    // the strip and shows black, but keeps its 10 pixels of width.
    const char* const reds[] = {"20", "40", "200", "60", "0", "80"};
    for (int i = 0; i < 6; ++i)
        EXPECT_EQ(colorAt(image, i * 10 + 5, 10), std::string(reds[i]) + " 0 0");
}

TEST_F(Drawing, ProgressShowsItsPartOfThePicture) {
    const auto bar = put(make<Progress>(plain(255, 255, 255)), 100, 100);
    bar->forceSize({100, 100});
    const auto shown = [&](std::initializer_list<Vec2> points) {
        const Image image = window::capture();
        std::string result;
        for (const Vec2 p : points)
            result += colorAt(image, int(50 + p.x), int(50 + p.y)) == "0 0 0" ? '-' : '#';
        return result;
    };
    const std::initializer_list<Vec2> across{{10, 50}, {35, 50}, {65, 50}, {90, 50}};
    bar->setPercent(25);
    // A quarter fills 0 to 25, which holds the point at 10 alone. Reversed, the fill covers 75 to
    // 100.
    EXPECT_EQ(shown(across), "#---");
    bar->setReversed(true);
    EXPECT_EQ(shown(across), "---#");
    bar->setReversed(false);
    bar->setGrowth(anchor::CENTER, true, false);
    bar->setPercent(40);
    // 40 percent growing from the centre fills 30 to 70, so the points at 35 and 65 are lit.
    EXPECT_EQ(shown(across), "-##-");
    // Clockwise from the top: right, bottom, left.
    const std::initializer_list<Vec2> around{{60, 90}, {90, 40}, {40, 10}, {10, 60}, {40, 90}};
    bar->setRadial(true);
    bar->setPercent(60);
    // 60 percent are 216 degrees. The points lie at about 14, 104, 194, 284 and 346 degrees
    // clockwise from the top, so the first three are lit. Reversed, the fill runs back from 360 to
    // 144 and lights the last three.
    EXPECT_EQ(shown(around), "###--");
    bar->setReversed(true);
    EXPECT_EQ(shown(around), "--###");
    bar->run(act::progressTo(0.5, 100));
    director().step(15);
    // 15 frames are half of the 0.5 seconds, so the bar is half way from 60 to 100.
    EXPECT_NEAR(bar->percent(), 80, 1);
    director().step(15);
    EXPECT_EQ(shown(around), "#####");
}

TEST_F(Drawing, ABarThatIsHardlyFilledHasTheEndsOfAFullOne) {
    Image image{60, 20, {}};  // white, with red ends of 10 pixels
    for (int i = 0; i < 60 * 20; ++i) {
        const uint8_t other = i % 60 < 10 || i % 60 >= 50 ? 0 : 255;
        image.pixels.insert(image.pixels.end(), {255, other, other, 255});
    }
    const auto bar =
        put(make<Progress>(Picture::whole(std::make_shared<Texture>(image))), 100, 100);
    bar->setSlice();
    bar->forceSize({100, 20});
    // A quarter of 100 leaves a bar from 50 to 75. Its ends keep their 10 pixels, 50 to 60 and 65
    // to 75, with white between them. Merely cutting off the full bar would show white at 67.
    bar->setPercent(25);
    const Image shown = window::capture();
    EXPECT_EQ(colorAt(shown, 58, 100), "255 0 0");
    EXPECT_EQ(colorAt(shown, 62, 100), "255 255 255");
    EXPECT_EQ(colorAt(shown, 67, 100), "255 0 0");
}

TEST_F(Drawing, ShapesAreSharpOnPixelsAndFillAnyPolygon) {
    const auto shapes = put(make<Shapes>(), 100, 100);
    shapes->drawLine({0, 10}, {50, 10}, 1, WHITE);
    // The second corner pushes the left side inwards. At height 150 the edge lies at x = 31, so
    // the point 10 is outside, while 80 is inside.
    shapes->fillPolygon({{0, 100}, {50, 120}, {0, 200}, {100, 200}, {100, 100}}, {255, 0, 0, 255});
    const Image image = window::capture();
    int lit = 0;
    for (int y = 100; y < 120; ++y) lit += colorAt(image, 120, y) == "255 255 255";
    // A line of width 1 must fill one row completely and not spread half bright over two.
    EXPECT_EQ(lit, 1);
    EXPECT_EQ(colorAt(image, 110, 250), "0 0 0");  // the dent on the left
    EXPECT_EQ(colorAt(image, 180, 250), "255 0 0");
    EXPECT_EQ(colorAt(image, 130, 290), "255 0 0");
    shapes->clear();
    EXPECT_EQ(colorAt(180, 250), "0 0 0");
}

TEST_F(Drawing, BitmapFontPlacesItsGlyphs) {
    TempFolder folder;
    files::addRoot(folder.path());
    const std::vector<uint8_t> white(20 * 10 * 4, 255);
    ASSERT_TRUE(pictures::save({20, 10, white}, folder / "gold.png"));
    // The last number of a glyph is its advance, and the sixth moves it down from the top of the
    // line. The "1" is 10 high and starts 4 below the top of 20, so it covers heights 6 to 16: lit
    // at 8, empty at 18.
    folder.put("gold.fnt.json", R"({"lineHeight": 20, "glyphs": {
        "1": [0, 0, 8, 10, 1, 4, 10], "亿": [10, 0, 10, 10, 0, 0, 12], " ": [0, 0, 0, 0, 0, 0, 5]}})");
    folder.put("drawn.fnt.json", R"({"size": 30, "color": "#FF0000", "outline": ["#000000", 2]})");
    folder.put("broken.fnt.json", R"({"glyphs": {"1": [0, 0, 8]}})");
    const auto text = put(make<BitmapText>("gold.fnt", "1亿 ?1"), 0, 0);
    text->setAnchor({0, 0});
    // The question mark has no glyph and takes no room, so four advances make up the width.
    EXPECT_EQ(text->size(), (Size{10 + 12 + 5 + 10, 20}));
    const Image image = window::capture();
    EXPECT_EQ(colorAt(image, 4, 8), "255 255 255");
    EXPECT_EQ(colorAt(image, 4, 18), "0 0 0");
    EXPECT_EQ(colorAt(image, 15, 18), "255 255 255");
    // This font has a size and no glyphs; it is drawn as a label would be, and the outline adds
    // nothing to the height.
    EXPECT_EQ(BitmapText("drawn.fnt", "12").height(), Label("12", {.size = 30}).height());
    // A glyph with too few numbers makes for an empty text, not an exception.
    EXPECT_EQ(BitmapText("broken.fnt", "12").size(), Size());
    files::removeRoot(folder.path());
}

TEST_F(Drawing, ParticlesLiveDieAndStartAfresh) {
    // 20 particles that live half a second mean 40 new ones per second, which keeps the cloud at
    // about 20.
    const auto cloud = put(make<Particles>(ParticleStyle{.total = 20, .life = {0.5, 0}}), 0, 0);
    director().step(60);
    EXPECT_NEAR(cloud->count(), 20, 1);
    cloud->setRate(0);
    // 40 frames are 0.67 seconds, longer than any particle lives.
    director().step(40);
    EXPECT_EQ(cloud->count(), 0);
    cloud->reset();  // with the rate of the beginning
    director().step(20);
    // A third of a second at 40 per second gives 13, so reset has undone the rate of 0.
    EXPECT_NEAR(cloud->count(), 13, 1);
    cloud->setRemoveWhenFinished(true);
    cloud->stopEmission();
    director().step(20);
    // After stopEmission the node waits for its last particles: 20 frames are less than their half
    // second, 33 are more.
    EXPECT_TRUE(cloud->inScene());
    director().step(13);
    EXPECT_FALSE(cloud->inScene());
}

TEST_F(Drawing, FreeParticlesStayWhereTheyAreWhenTheEmitterMoves) {
    using Movement = ParticleStyle::Movement;
    struct Case {
        Movement movement;
        Vec2 seenAt;
    };
    const auto parent = make<Node>();
    root->add(parent);
    // The emitter moves by 30 upwards and its parent by 50 to the right. Free particles follow
    // neither, relative ones follow the parent alone, and grouped ones follow both.
    for (const Case& c : {Case{Movement::Free, {100, 100}},
                          {Movement::Relative, {150, 100}},
                          {Movement::Grouped, {150, 130}}}) {
        parent->setPosition(0, 0);
        const auto cloud = make<Particles>(ParticleStyle{.picture = plain(255, 255, 255),
                                                         .movement = c.movement,
                                                         .total = 1,
                                                         .rate = 60,
                                                         .speed = {},
                                                         .startSize = {6, 0},
                                                         .endColor = {WHITE, {0, 0, 0, 0}}});
        cloud->setPosition(100, 100);
        parent->add(cloud);
        // Two steps at 60 per second bring out the particle, and a total of 1 keeps it single. It
        // has no speed, so any shift comes from the nodes.
        director().step(2);
        parent->setPosition(50, 0);
        cloud->setPosition(100, 130);
        const Image image = window::capture();
        EXPECT_EQ(colorAt(image, int(c.seenAt.x), int(c.seenAt.y)), "255 255 255");
        // Otherwise the particle of this case would still be lit when the next case looks at its
        // pixel.
        cloud->remove();
    }
}

TEST(ParticleStyle, IsReadFromItsFile) {
    TempFolder folder;
    files::addRoot(folder.path());
    folder.put("sparks.plist.json", R"({"mode": "grouped", "total": 10, "life": 2,
        "speed": {"value": 50, "variance": 5}, "gravity": [0, -9], "startColor": "#FF0000"})");
    folder.put("broken.plist.json", R"({"total": 7, "life": "long"})");
    const ParticleStyle style = ParticleStyle::read("sparks.plist");
    EXPECT_EQ(style.movement, ParticleStyle::Movement::Grouped);
    // The style sets no rate, so it follows from the total and the life: 10 / 2 = 5.
    EXPECT_EQ(style.newPerSecond(), 5);
    EXPECT_EQ(style.speed.variance, 5);
    EXPECT_EQ(style.gravity.value, (Vec2{0, -9}));
    EXPECT_EQ(style.startColor.value, (Color{255, 0, 0, 255}));
    // An entry of the wrong kind does not spoil the others: the total is still read.
    EXPECT_EQ(ParticleStyle::read("broken.plist").total, 7);
    files::removeRoot(folder.path());
}
