/*
 * Checks which names a player may type and which ones the dice can produce. Validation needs no
 * table and judges the length before the characters. The dice draw from rows marked for people or
 * guilds, and a guild's name is joined from two halves. The draws are repeated and gathered in a
 * set, which shows both that each fitting name turns up and that no other does.
 */
#include <gmock/gmock.h>

#include <set>

#include "app/config/heroes/Name.h"
#include "app/config/heroes/NameRules.h"
#include "engine/base/Random.h"
#include "engine/base/Utf8.h"

using namespace game;
using testing::ElementsAre;

TEST(NameRules, ANameHasUpToTwelveLettersOrDigits) {
    using enum NameCheck;
    std::string thai;
    // Each of these letters takes three bytes in UTF-8, so twelve make 36 bytes. The name is valid
    // because letters are counted, not bytes.
    for (int i = 0; i < 12; ++i) thai += engine::tounicode(0x0E01);
    // The long name with a space breaks both rules and is reported for its length. The last three
    // are broken UTF-8: a letter cut short, an overlong form of "A", and a byte that UTF-8 does
    // not use. They must be refused rather than read past their end.
    const std::pair<std::string, NameCheck> cases[] = {{"azAZ09", VALID},
                                                       {thai, VALID},
                                                       {"", BAD_LENGTH},
                                                       {"abcdefghijkl m", BAD_LENGTH},
                                                       {thai + "a", BAD_LENGTH},
                                                       {"a b", BAD_CHARACTER},
                                                       {"[c]", BAD_CHARACTER},
                                                       {"Zoë", BAD_CHARACTER},
                                                       {"a\xE0\xB8", BAD_CHARACTER},
                                                       {"\xC1\x81", BAD_CHARACTER},
                                                       {"\xFF", BAD_CHARACTER}};
    for (const auto& [name, verdict] : cases) EXPECT_EQ(validateNameString(name), verdict) << name;
}

TEST(NameRules, TheDiceReachEveryNameOfTheirKindAndNoOther) {
    using enum NameKind;
    Tables tables;
    EXPECT_EQ(randomMale(tables) + randomFemale(tables) + randomGuild(tables), "");
    // For people the fourth column decides: 1 for men, 2 for women, and 0 is not drawn. For guilds
    // the third column tells the first half from the second, and the fourth is ignored.
    tables.put<NameRow>({{1, "Al", 1, 1, PERSON},
                         {2, "Bo", 2, 1, PERSON},
                         {3, "Cy", 2, 2, PERSON},
                         {4, "It", 2, 0, PERSON},
                         {5, "Red", 1, 1, GUILD},
                         {6, "Old", 1, 0, GUILD},
                         {7, "Owls", 2, 2, GUILD},
                         {8, "Cats", 2, 0, GUILD}});
    // The fixed seed makes the run repeatable, and with four guild names a hundred draws miss one
    // with a chance of about one in a million million.
    engine::seedRandom(1);
    const auto drawn = [&](auto dice) {
        std::set<std::string> names;
        for (int i = 0; i < 100; ++i) names.insert(dice(tables));
        return names;
    };
    EXPECT_THAT(drawn(randomMale), ElementsAre("Al", "Bo"));
    EXPECT_THAT(drawn(randomFemale), ElementsAre("Cy"));
    EXPECT_THAT(drawn(randomGuild), ElementsAre("OldCats", "OldOwls", "RedCats", "RedOwls"));
}
