/*
 * Checks how text is cut into lines, measured and drawn. The line breaker is tried with made-up
 * measures, so its results don't depend on a font, while labels and single lines are measured with
 * the default fonts. The last test compares a label's box with the pixels it really inks.
 */
#include "engine/draw/Drawing.h"
#include "engine/text/Label.h"
#include "engine/text/LineBreaks.h"

using namespace engine;
using testing::ElementsAre;

TEST(Text, BreaksAtBlanksAndBetweenChineseAndThaiCharacters) {
    // One letter is one unit wide, so the widths in the cases are counts of letters.
    const auto count = [](std::string_view part) {
        return double(lineBreaks::letters(part).size());
    };
    struct Case {
        const char* text;
        double width;
        std::vector<std::string_view> lines;
    };
    // A word too long for a line is cut: "defghijk" at 5 gives "defgh", and "ijk l" fills the next
    // line. A line takes at least one letter, even at 0.5. Width 0 breaks only at line ends, where
    // "\r\n" counts once.
    const Case cases[] = {
        {"one two  three", 7, {"one two", "three"}},
        {"abc defghijk l", 5, {"abc", "defgh", "ijk l"}},
        {"中文字word", 4, {"中文字", "word"}},
        {"ที่นี่นี้", 2, {"ที่นี่", "นี้"}},  // marks stay on their letters
        {"", 5, {""}},
        {"a", 0.5, {"a"}},
        {"one two\r\n\nthree\n", 5, {"one", "two", "", "three", ""}},
        {"one two\r\nthree", 0, {"one two", "three"}},
    };
    for (const Case& c : cases) EXPECT_EQ(lineBreaks::lines(c.text, c.width, count), c.lines);

    // Two parts joined are 0.1 wider than their sum, so adding up widths would overrun. 27 letters
    // measure 29.6 and fit, 28 measure 30.7.
    const auto kerned = [&](std::string_view part) { return count(part) * 1.1 - 0.1; };
    const std::string text = std::string(95, 'v') + " vvvvv vvvv vvvv";
    for (const std::string_view line : lineBreaks::lines(text, 30, kerned))
        EXPECT_LE(kerned(line), 30) << line;
}

TEST(Text, LabelAnswersItsSizeAtOnce) {
    Label label("Lantern", {.size = 20});
    const Size one = label.size();
    label.setText("Lantern Isles");
    EXPECT_GT(label.width(), one.width * 1.4);
    label.setText("Lantern\nIsles");
    EXPECT_EQ(label.size(), (Size{one.width, one.height * 2}));
    label.setFontSize(40);
    EXPECT_EQ(label.size(), (Size{one.width * 2, one.height * 4}));
    label.setTrim(true);
    // Trimmed, two lines at size 40 are exactly 80 high.
    EXPECT_EQ(label.height(), 80);
    label.setTrim(false);
    label.setWrap(30);
    EXPECT_EQ(label.width(), 30);
    EXPECT_GT(label.lineCount(), 5);
}

TEST(Text, LettersGetSmallerWhereTheRoomIsShort) {
    Label label("Lantern Isles", {.size = 20});
    const Size whole = label.size();
    label.setRoom(whole.width / 2);
    EXPECT_LE(label.width(), whole.width / 2);
    EXPECT_GT(label.width(), whole.width * 0.4);
    EXPECT_EQ(label.height(), whole.height);
    // Shorter text gets its full size back.
    label.setText("Isles");
    EXPECT_EQ(label.width(), TextLine::width("Isles", label.style()));
}

TEST(Text, AChineseColonLeavesNoHoleBehindLatinLetters) {
    const TextStyle style{.size = 100};
    EXPECT_EQ(TextLine::width("Life：5", style), TextLine::width("Life: 5", style));
    EXPECT_GT(TextLine::width("灯：5", style), TextLine::width("灯: 5", style));
}

TEST(Text, EveryDefaultScriptHasItsLetters) {
    // A letter that no font has would be as wide as any other missing one.
    const TextStyle style{.size = 100};
    const double missing = TextLine::width("\U0010FFFD", style);
    for (const char* letter : {"g", "ñ", "ม", "灯", "籠", "。"})
        EXPECT_NE(TextLine::width(letter, style), missing) << letter;
    EXPECT_EQ(TextLine::width("ที่", style), TextLine::width("ท", style));
    // The last two bytes are a three-byte letter cut short.
    EXPECT_GT(TextLine::width("broken \xE7\x81", style), 0);
}

TEST_F(Drawing, LabelIsDrawnInItsOwnColourWithinItsBox) {
    const auto label =
        put(make<Label>("HHHH", TextStyle{.size = 40, .color = {255, 0, 0, 255}}), 300, 300);
    const Image image = window::capture();
    const Rect box = label->screenRect();
    int inked = 0;
    for (int y = 0; y < 640; ++y)
        for (int x = 0; x < 1136; ++x) {
            if (colorAt(image, x, y) == "0 0 0") continue;
            ASSERT_TRUE(box.contains({x + 0.5, y + 0.5})) << x << " " << y;
            ++inked;
        }
    // Without this an empty picture would pass.
    EXPECT_GT(inked, 500);
}
