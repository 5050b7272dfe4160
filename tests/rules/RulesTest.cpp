/*
 * Feeds small made-up source trees, as pairs of path and content, to the checkers in rules:: and
 * looks at the faults they return. An empty result means that the tree keeps the rule. Most tests
 * run a table of cases over a fixed set of files and add one file per case, so the fixed set must
 * have no faults of its own. Where ElementsAre is used, the number and order of the faults count
 * too.
 */
#include <gmock/gmock.h>

#include "tools/rules/Rules.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

TEST(Rules, IncludesRunDownwardsOrToWhatAFeatureOffers) {
    // Services may include managers but not the reverse, and a subfolder can rank differently from
    // its parent: manager/sdk may include services, and services may not include
    // manager/connection. A relative path is judged like a full one. Between features, Options.h
    // is open to others while B.h is not, and Options.h may not include its own feature's B.h.
    const struct {
        const char *file, *header;
        bool allowed;
    } cases[] = {
        {"src/app/model/A.cpp", "net/Nets.h", true},
        {"src/app/model/A.cpp", "app/services/B.h", false},
        {"src/app/model/A.cpp", "../services/B.h", false},
        {"src/app/model/A.cpp", "app/module/heroes/pet/Options.h", false},
        {"src/app/utils/A.cpp", "app/model/B.h", false},
        {"src/app/extension/A.cpp", "app/components/B.h", false},
        {"src/app/components/A.cpp", "app/manager/B.h", false},
        {"src/app/manager/A.cpp", "app/services/B.h", false},
        {"src/app/services/A.cpp", "app/manager/B.h", true},
        {"src/app/services/A.cpp", "app/manager/connection/B.h", false},
        {"src/app/manager/sdk/A.cpp", "app/services/B.h", true},
        {"src/app/manager/A.cpp", "app/module/guild/Scene.h", true},
        {"src/app/components/A.cpp", "app/module/guild/Scene.h", false},
        {"src/app/manager/A.cpp", "app/module/common/Icon.h", false},
        {"src/app/manager/A.cpp", "app/manager/triggers/B.h", false},
        {"src/app/manager/triggers/A.cpp", "app/module/guild/B.h", true},
        {"src/app/module/common/A.cpp", "app/module/heroes/pet/B.h", false},
        {"src/app/module/heroes/pet/A.cpp", "app/module/common/Icon.h", true},
        {"src/app/module/heroes/pet/foster/A.cpp", "app/module/heroes/character/foster/B.h", true},
        {"src/app/module/heroes/pet/A.cpp", "app/module/goods/bag/B.h", false},
        {"src/app/module/heroes/pet/A.cpp", "app/module/goods/bag/Options.h", true},
        {"src/app/module/heroes/pet/Options.h", "app/module/heroes/pet/B.h", false},
        {"server/game/A.cpp", "app/combat/B.h", true},
        {"server/game/A.cpp", "app/services/B.h", false},
    };
    // The folders with an Options.h are the features here. The uses file lets heroes/pet reach
    // into character, which is why foster may include character/foster/B.h while goods/bag/B.h
    // stays closed.
    for (const auto& [file, header, allowed] : cases)
        EXPECT_EQ(rules::checkIncludes(
                      {{"src/app/module/guild/Options.h", ""},
                       {"src/app/module/guild/Scene.h", "#include \"app/manager/B.h\"\n"},
                       {"src/app/module/goods/bag/Options.h", ""},
                       {"src/app/module/heroes/character/Options.h", ""},
                       {"src/app/module/heroes/character/foster/Options.h", ""},
                       {"src/app/module/heroes/pet/Options.h", ""},
                       {"src/app/module/heroes/pet/uses", "character\n"},
                       {file, std::string("#include \"") + header + "\"\n"}})
                      .empty(),
                  allowed)
            << file << " includes " << header;
}

TEST(Rules, FeaturesUseEachOtherInNoCircle) {
    // The circle is pet to equip to pet. Bag leads into it but isn't part of it, so two faults are
    // expected and not three.
    EXPECT_THAT(rules::checkIncludes({{"src/app/module/bag/Options.h", ""},
                                      {"src/app/module/equip/Options.h", ""},
                                      {"src/app/module/pet/Options.h", ""},
                                      {"src/app/module/bag/uses", "pet\n"},
                                      {"src/app/module/pet/uses", "equip\n"},
                                      {"src/app/module/equip/uses", "pet\n"}}),
                ElementsAre(HasSubstr("of equip"), HasSubstr("of pet")));
}

TEST(Rules, ScreensAreNamedByTheirConstants) {
    const std::string declared = "inline constexpr Screen<> BAG{\"Bag\"};\n";
    // The name in the declaration and the one in the comment are no faults; a quoted name in a
    // call would be.
    EXPECT_THAT(rules::checkScreens({{"src/app/A.h", declared + "openUI(BAG); // \"Bag\""}}),
                IsEmpty());
    // The call is broken over two lines and must be found all the same. The second file declares
    // "Bag" again, which is a fault although the text is identical.
    EXPECT_THAT(rules::checkScreens({{"src/app/A.h", declared + "openUI(\n  \"Bga\");"},
                                     {"src/app/B.h", declared}}),
                ElementsAre(HasSubstr("Bga"), HasSubstr("a second constant")));
}

TEST(Rules, TextsHaveOneNameByWhichTheyAreCalled) {
    // The fault is a part of the expected message, or null where none is expected. A name that
    // ends in "_" before a + counts as the beginning of names, as "@bag.tab_#" does in a view.
    // "×9" may stand in a view as it is, but "Name" may not. A text's name must begin with the
    // name of its file, so bag.tab_2 is wrong in pet.tsv.
    const struct {
        const char *file, *text, *fault;
    } cases[] = {
        {"src/A.cpp", R"(ixo.text(kind == "a" ? "bag.sell" : "bag.tab_1", "x"))", nullptr},
        {"src/A.cpp", R"(ixo.text("bag.tab_" + number))", nullptr},
        {"src/A.cpp", R"(ixo.text(all ? "bag.sell" : "bag.sel"))", "bag.sel"},
        {"src/A.cpp", R"(TextName why = "bag.is_ful"; get("bag.sold", "ui.lab_name"))", "is_ful"},
        {"src/A.cpp", R"(showTip("bag.is_full"))", "in place of its text"},
        {"src/A.cpp", R"(constexpr int FULL = 400317, MANY = 400'317;  // not 400317)", "400317"},
        {"src/A.cpp", R"(ixo.string(10))", "ixo.text"},
        {"res/View/A.json", R"([{"text": "@bag.tab_#"}, {"text": "×9"}])", nullptr},
        {"res/View/A.json", R"({"children": [{"text": "@bag.buy"}]})", "bag.buy"},
        {"res/View/A.json", R"({"placeholder": "Name"})", "Name"},
        {"res/text/en/pet.tsv", "pet.tab_1\tA\npet.tab_1\tB\n", "twice"},
        {"res/text/en/pet.tsv", "bag.tab_2\tA\n", "doesn't begin"},
        {"res/text/en/bag.tsv", "bag.unused\tA\n", "nothing uses bag.unused"},
        {"res/text/names.tsv", "10\tbag.tab_2\n11\tbag.tab_3\n", "bag.tab_3 has no text"},
        {"res/text/names.tsv", "10\tbag.tab_2\n10\tbag.tab_3\n", "a second name"},
    };
    for (const auto& [file, text, fault] : cases) {
        // Number 400317 has the name bag.is_full, so code may no longer use the number, while 10
        // is still free to be named. Use.cpp mentions the names so that they don't count as
        // unused; its "bag.tab_" covers bag.tab_1.
        const auto faults = rules::checkWords(
            {{"res/text/en.tsv", "10\tTen\n400317\tFull\n"},
             {"res/text/names.tsv", "400317\tbag.is_full\n"},
             {"res/text/en/bag.tsv", "bag.sell\tSell\nbag.tab_1\tAll\n"},
             {"src/Use.cpp", R"("bag.is_full", "bag.sell", "bag.tab_", "pet.tab_")"},
             {file, text}});
        // Exactly one fault is expected, so a case also fails if its file breaks a second rule by
        // accident.
        if (fault)
            EXPECT_THAT(faults, ElementsAre(HasSubstr(fault))) << text;
        else
            EXPECT_THAT(faults, IsEmpty()) << text;
    }
}

TEST(Rules, WhatHasANewNameIsNotCalledByItsOldOne) {
    // The third column holds the words that are no longer used, separated by commas, and the
    // fourth the numbers of the texts that may keep them. The row for Life has neither and must
    // not forbid anything.
    const std::string list =
        "| Name | Short | Not | But in |\n|---|---|---|---|\n"
        "| companion | | pet, pets | 7 |\n| Life | HP | | |\n";
    // "Pet" is found in spite of its capital, but "petal" is another word. Text 7 is listed as an
    // exception and text 6 is not. The key pet.not and the keyword "pet.lvlup" are names and not
    // wording, so they pass.
    const struct {
        const char *file, *text;
        bool allowed;
    } cases[] = {
        {"res/text/en.tsv", "6\tA Pet at last", false},
        {"res/text/en.tsv", "7\tThe teacher's pet", true},
        {"res/text/en/pet.tsv", "pet.not\tA petal", true},
        {"res/art/a.rules", "pet.png 9x9 text \"Pets\"", false},
        {"server/game/A.cpp", "require(pet, \"No such pet.\")", false},
        {"server/game/A.cpp", "ask(\"pet.lvlup\")", true},
    };
    for (const auto& [file, text, allowed] : cases)
        EXPECT_EQ(rules::checkNames({{"res/text/NAMES.md", list}, {file, text}}).empty(), allowed)
            << text;
}

TEST(Rules, ACommentGoesWithWhatItDescribes) {
    // A comment may stand above its subject, over several lines, or behind it with ///<. The blank
    // line after the member b doesn't matter, since that comment already has its subject.
    EXPECT_THAT(rules::checkComments({{"src/A.h",
                                       "/// Made of\n/// two lines.\nclass A {\n"
                                       "    int b;  ///< the last\n\n"
                                       "    /// The second.\n    int c;\n};\n"}}),
                IsEmpty());
    // Three ways to lose the subject: a blank line before the class, a blank line before an access
    // label, and a closing brace right after the comment.
    EXPECT_THAT(
        rules::checkComments({{"src/A.h",
                               "/// Of nothing.\n\nclass A {\n"
                               "    /// Of none.\n\nprivate:\n    /// Nor this.\n"
                               "};\n"}}),
        ElementsAre(HasSubstr("Of nothing."), HasSubstr("Of none."), HasSubstr("Nor this.")));
}

// An unnamed namespace hides names from other translation units. Sources that are compiled as one
// unit share it, so equal names in two of them would collide.
TEST(Rules, SourcesThatAreCompiledTogetherNameTheirOwnThingsDifferently) {
    // Puts the code into an unnamed namespace inside game, where its declarations are the file's
    // own.
    const auto own = [](const std::string& code) {
        return "namespace game {\n\nnamespace {\n\n" + code + "\n}  // namespace\n";
    };
    // GAP is found even as the second name of a declaration. Functions clash by their parameter
    // types, so renaming node to other doesn't help, while an additional int makes an overload. A
    // member of a struct is no clash. The folder tabs belongs to pet; bag and the tests are apart
    // from it.
    const struct {
        const char *file, *code;
        bool allowed;
    } cases[] = {
        {"src/app/module/pet/tabs/B.cpp", "constexpr int LEVELS = 3, GAP = 4;\n", false},
        {"src/app/module/pet/tabs/B.cpp", "void show(Node& other) {\n}\n", false},
        {"src/app/module/pet/tabs/B.cpp", "void show(Node& node, int row) {\n}\n", true},
        {"src/app/module/pet/tabs/B.cpp", "struct Row {\n    int GAP = 4;\n};\n", true},
        {"src/app/module/bag/B.cpp", "constexpr int GAP = 4;\n", true},
        {"tests/app/module/pet/Test.cpp", "constexpr int GAP = 4;\n", true},
    };
    for (const auto& [file, code, allowed] : cases)
        EXPECT_EQ(
            rules::checkLumps({{"src/app/module/pet/Options.h", ""},
                               {"src/app/module/bag/Options.h", ""},
                               {"src/app/module/pet/A.cpp",
                                own("constexpr int GAP = 6;\n\nvoid show(Node& node) {\n}\n")},
                               {file, own(code)}})
                .empty(),
            allowed)
            << code;
}
