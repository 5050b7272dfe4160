/*
 * Checks which places of a team are open, which bonds between characters are complete, and how the
 * roles of a demo lineup get their skills and talents. The tables are filled by hand with a few
 * linked rows: a character lists bond ids, and a bond lists the members it needs. Expected lists
 * are compared in order, so the tests fix the order of the results as well as their content.
 */
#include <gmock/gmock.h>

#include "app/config/battle/DemoLineup.h"
#include "app/config/heroes/BondRules.h"
#include "app/config/heroes/Character.h"
#include "app/config/heroes/Pos.h"
#include "app/config/heroes/TeamRules.h"
#include "app/config/heroes/growth/Talent_Project.h"

using namespace game;
using testing::ElementsAre;

namespace {

constexpr int64_t HERO = 11000000, CAT = 10010050, BEAR = 10010046, HAT = 171200002;

CharacterRow character(int64_t id, std::vector<int64_t> bonds) {
    CharacterRow row;
    row.ID = id;
    row.Relationship_ID = std::move(bonds);
    return row;
}

std::vector<int64_t> idsOf(const std::vector<const RelationshipRow*>& bonds) {
    std::vector<int64_t> ids;
    for (const RelationshipRow* bond : bonds) ids.push_back(bond->ID);
    return ids;
}

}  // namespace

// The result holds the places open now, the level that opens the next step, and the places open
// then. Level 15 lies between the rows for 10 and 20, giving 4, 20, 5. Zeros in the last two mean
// nothing more will open, and below the first row no place is open.
TEST(TeamRules, PlacesOpenWithTheLeadersLevel) {
    Tables tables;
    tables.put<PosRow>({{1, 3}, {10, 4}, {20, 5}});
    EXPECT_EQ(openPlaces(tables, 15), (OpenPlaces{4, 20, 5}));
    EXPECT_EQ(openPlaces(tables, 20), (OpenPlaces{5, 0, 0}));
    EXPECT_EQ(openPlaces(tables, 0), (OpenPlaces{0, 1, 3}));
}

TEST(BondRules, ABondIsCompleteWithItsLastMember) {
    Tables tables;
    tables.put<CharacterRow>({character(HERO, {56010002}),
                              character(CAT, {56020001, 56010001, 56030001}), character(BEAR, {})});
    tables.put<RelationshipRow>({{56010001, 0, {CAT, BEAR}, {}},
                                 {56010002, 0, {CAT}, {}},
                                 {56020001, 0, {CAT}, {}},
                                 {56030001, 0, {HAT}, {}}});
    // Bond 56020001 has CAT itself as its sole member and is not listed here, though
    // bondsCompletedBy reports it below.
    EXPECT_EQ(idsOf(bondsOf(tables, CAT)), (std::vector<int64_t>{56010001, 56030001}));
    EXPECT_TRUE(bondsOf(tables, BEAR).empty());

    std::vector<int64_t> pets = {CAT};
    // Captures the list by reference, so the BEAR added later counts without building a new
    // predicate.
    const Present owned = [&](int64_t id) { return std::count(pets.begin(), pets.end(), id) > 0; };
    // The bonds from CAT's row come before the one from HERO's. 56010001 still lacks BEAR, and
    // 56030001 needs HAT, which is owned at no point in this test.
    EXPECT_EQ(idsOf(bondsCompletedBy(tables, CAT, HERO, owned)),
              (std::vector<int64_t>{56020001, 56010002}));
    pets.push_back(BEAR);
    EXPECT_EQ(idsOf(bondsCompletedBy(tables, CAT, HERO, owned)),
              (std::vector<int64_t>{56020001, 56010001, 56010002}));
    // A bond without members counts as incomplete, although a plain check that every member is
    // present would be true for an empty list.
    EXPECT_FALSE(isComplete({56010003, 0, {}, {}}, owned)) << "a bond of nobody";
}

TEST(DemoLineup, RolesKnowTheirSkillsAndTheTalentsOfChosenPages) {
    Tables tables;
    CharacterRow cat = character(CAT, {});
    cat.Nor_Skill = {21010001, "attack"};
    // Repeats the normal attack 21010001 on purpose; the finished list must hold it once.
    cat.Skill_List = {{22010001, "skill1"}, {21010001, "skill2"}};
    cat.Passive_Skill_2 = {{23010001, ""}, {23010002, ""}};
    tables.put<CharacterRow>({cat});
    std::vector<TalentLine> lines(9);
    // Only the first cell of a line gets a talent; the others keep their default and must not turn
    // up in the result.
    for (size_t line = 0; line < lines.size(); ++line) lines[line][0].talent = int64_t(line) + 1;
    tables.put<Talent_ProjectRow>({{CAT, lines}});

    // The levels belong to pages of three lines: talents 1 to 3 get level 10, page 2 with level 0
    // is left out, and 7 to 9 get level 7.
    const DemoRole role{.id = CAT, .skillLevel = 10, .talentLevels = {10, 0, 7}};
    DemoLineup lineup{{role}, 50020003, {role}};
    complete(tables, lineup);
    EXPECT_THAT(lineup.left[0].skill_list,
                ElementsAre(Learned{21010001, 10}, Learned{22010001, 10}, Learned{23010001, 10},
                            Learned{23010002, 10}));
    EXPECT_THAT(lineup.left[0].talent_list,
                ElementsAre(Learned{1, 10}, Learned{2, 10}, Learned{3, 10}, Learned{7, 7},
                            Learned{8, 7}, Learned{9, 7}));
    EXPECT_TRUE(lineup.right[0].skill_list.empty()) << "monsters stand there";
    // Without a stage the right side holds roles too, so it is completed now. The left side goes
    // through complete() a second time and must keep its four skills.
    lineup.stage = 0;
    complete(tables, lineup);
    EXPECT_EQ(lineup.right[0].skill_list.size(), 4u);
    EXPECT_EQ(lineup.left[0].skill_list.size(), 4u) << "nothing is learned twice";
}
