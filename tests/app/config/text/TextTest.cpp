/*
 * Checks how arguments are put into texts, in numbered places or printf-like markers, and what is
 * returned when a text or constant is missing. Both forms read the pattern once, so an inserted
 * argument is never taken for a pattern itself.
 */
#include <gtest/gtest.h>

#include "app/Registry.h"
#include "app/config/Const.h"
#include "app/config/text/FormatText.h"
#include "app/config/text/Language.h"
#include "app/config/text/String.h"

using namespace game;

TEST(FormatText, FillsNumberedPlacesInOnePass) {
    EXPECT_EQ(formatText("{1}/{2}", 3, 10), "3/10");
    EXPECT_EQ(formatText("{2}, {1}{1}!", "a", std::string("b")), "b, aa!");
    // A numbered place without an argument stays visible, whereas a marker without one becomes
    // empty, as in "one and " below.
    EXPECT_EQ(formatText("{2}", 7), "{2}");
    EXPECT_EQ(formatText("{1} met {2}", "{2}", "50%d"), "{2} met 50%d");
    EXPECT_EQ(formatText("+{1}% damage", 2.5), "+2.5% damage");
    // Colour marks in double braces, other words in braces and a lone brace are no places and pass
    // unchanged.
    EXPECT_EQ(formatText("{{CEAF4C}}{1}{{ffffff}} {job=3} {", 1),
              "{{CEAF4C}}1{{ffffff}} {job=3} {");
}

TEST(FormatText, FillsMarkersInOrder) {
    EXPECT_EQ(formatText("%d of %d", 3, 10), "3 of 10");
    // The argument's type need not fit the marker: 7.9 is cut to 7, not rounded, and %d also takes
    // a text.
    EXPECT_EQ(formatText("%s: +%d%%", "Mabel", 7.9), "Mabel: +7%");
    EXPECT_EQ(formatText("%02d:%02d, %.1f%%", 5, 7, 12.345), "05:07, 12.3%");
    EXPECT_EQ(formatText("[c=#%02x%02x%02x]%s", 255, 0, 7, "red"), "[c=#ff0007]red");
    EXPECT_EQ(formatText("%d and %d", "one"), "one and ");
    EXPECT_EQ(formatText("%s", "%d"), "%d");
    EXPECT_EQ(formatText("100% %n %", 1), "100% %n %");
}

TEST(FormatText, WritesNumbersShort) {
    // The sum 0.1 + 0.2 is not exactly 0.3 and must not show its stray digits. The long whole
    // number is beyond what a double holds exactly, so it must not pass through one.
    EXPECT_EQ(formatText("{1} {2} {3} {4}", 5.0, 0.1 + 0.2, -2, 123456789012345678),
              "5 0.3 -2 123456789012345678");
}

TEST(Language, NeverSaysNothing) {
    Tables tables;
    // Row 8 exists with an empty text, which must stay empty; the message about a missing id is
    // for ids without a row.
    tables.put<StringRow>({{7, "Lanterns"}, {8, ""}});
    Language language(tables);
    Registry registry{.lan = &language};
    EXPECT_EQ(registry.string(7), "Lanterns");
    EXPECT_EQ(registry.string(7, "none"), "Lanterns");
    EXPECT_EQ(registry.string(8), "");
    EXPECT_EQ(registry.string(0), "string id not found: 0");
    EXPECT_EQ(registry.string(0, ""), "");
    EXPECT_EQ(language.getStr(0), nullptr);
}

TEST(Const, HasAConstantALine) {
    const Tables none;
    // Tables without a reader use the built-in values, but a file, once there, has to name every
    // constant.
    EXPECT_EQ(none.constants().GH_PVP_TIME, 1800);
    const Tables tables([](const std::string&) { return "GH_PVP_TIME\t60\n"; });
    EXPECT_THROW(tables.constants(), std::runtime_error);  // the others are missing
}
