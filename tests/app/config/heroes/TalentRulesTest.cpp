/*
 * Checks the talent rules on small tables built in memory: finding a cell of a tree, telling what
 * bars it, lighting the arrows between cells, and working out the numbers and the picture of a
 * talent. Several tests share tree(), whose ids spell page, line and cell, so an expected place
 * can be read off an id. A tree is one flat list of lines, which the rules cut into pages of
 * three. The last test goes through the file text instead, because rows that are put directly skip
 * the reader.
 */
#include <gmock/gmock.h>

#include "app/config/battle/Buff.h"
#include "app/config/battle/Raise_Eff.h"
#include "app/config/battle/Skill.h"
#include "app/config/heroes/growth/TalentRules.h"

using namespace game;

namespace {

constexpr int64_t TALENTED = 11000000;

/// Two pages; the talent of page p, line l, cell c is plc.
Tables tree() {
    std::vector<TalentLine> lines;
    for (int page = 1; page <= 2; ++page)
        for (int line = 1; line <= 3; ++line) {
            TalentLine cells;
            for (int cell = 1; cell <= 3; ++cell) {
                const int around = line == 2 && cell == 3 ? 5 : 0;
                // The values fill talent, level, previous, evolve, above and below by position; a
                // previous of 5 asks for level 5 of the cell to the left.
                cells[cell - 1] = {
                    100 * page + 10 * line + cell, 0, cell > 1 ? 5 : 0, cell, around, around};
            }
            lines.push_back(cells);
        }
    Tables tables;
    tables.put<Talent_ProjectRow>({{TALENTED, lines}});
    return tables;
}

// The effect pairs an attribute with an amount, or a buff with the part of it that the talent
// changes; the skill matters where the buff's chance is wanted.
TalentRow talent(int64_t id, TalentEffect effect, double grow = 0, int64_t skill = 0) {
    TalentRow row;
    row.Talent_ID = id;
    row.Base_Effect = effect;
    row.Grow_Effect = grow;
    row.Skill_Effect = skill;
    return row;
}

}  // namespace

TEST(TalentRules, FindsATalentAtItsLastPlace) {
    Tables tables = tree();
    EXPECT_EQ(talentPages(tables, TALENTED), 2);
    EXPECT_EQ(talentPages(tables, 1), 0);
    EXPECT_EQ(getTalentPRC(tables, TALENTED, 213), (TalentPlace{2, 1, 3}));
    EXPECT_EQ(getTalentPRC(tables, TALENTED, 999), TalentPlace{});
}

// A learned talent reports LEARNED even when its evolve step is not reached. The needs are listed
// whether met or not: 112 has one at level 4 of 111, where it is barred, and at level 5, where it
// is open. The levels that open 123 still leave page 2 shut, and a shut page lists no needs.
TEST(TalentRules, TellsWhatStandsInTheWayOfATalent) {
    using S = TalentState;
    struct Case {
        TalentPlace place;
        int evolve;
        std::map<int64_t, int> learned;
        TalentState state;
        size_t needs;
    };
    const Tables tables = tree();
    const std::map<int64_t, int> joined = {{122, 5}, {113, 5}, {133, 5}};
    for (const Case& c : {
             Case{{1, 1, 1}, 0, {}, S::EVOLVE, 0},
             Case{{1, 1, 1}, 1, {}, S::OPEN, 0},
             Case{{1, 1, 1}, 0, {{111, 1}}, S::LEARNED, 0},
             Case{{1, 1, 2}, 9, {}, S::PREVIOUS, 1},
             Case{{1, 1, 2}, 9, {{111, 4}}, S::PREVIOUS, 1},
             Case{{1, 1, 2}, 9, {{111, 5}}, S::OPEN, 1},
             Case{{1, 2, 3}, 9, {{122, 5}, {113, 5}}, S::PREVIOUS, 3},
             Case{{1, 2, 3}, 9, joined, S::OPEN, 3},
             Case{{2, 1, 1}, 9, joined, S::PAGE, 0},
         }) {
        const TalentView view =
            getTalentState(tables, {TALENTED, 50, c.evolve, c.learned}, c.place);
        EXPECT_EQ(view.openTp, c.state) << view.id << " with " << c.learned.size();
        EXPECT_EQ(view.list.size(), c.needs) << view.id;
    }
}

// An arrow looks only at the part its own cell plays. 122 lights towards the joint 123 although
// 113 has 4 of 5 levels and 133 none, while 113 itself stays dark.
TEST(TalentRules, LightsTheArrowsTowardsWhatCanBeLearned) {
    const Tables tables = tree();
    const TalentPupil pupil{TALENTED, 50, 9, {{111, 5}, {122, 5}, {113, 4}}};
    EXPECT_TRUE(checkJTShow(tables, pupil, {1, 1, 1})) << "the next cell is open";
    EXPECT_FALSE(checkJTShow(tables, pupil, {1, 3, 1}));
    EXPECT_TRUE(checkJTShow(tables, pupil, {1, 2, 2})) << "its part of the joint cell is done";
    EXPECT_FALSE(checkJTShow(tables, pupil, {1, 1, 3})) << "a level short";
}

TEST(TalentRules, PrintsWhatATalentGives) {
    constexpr int64_t POISON = 31000001, DART = 22000001;
    Tables tables;
    BuffRow poison;
    poison.Buff_ID = POISON;
    // The expected 5 and 20 for talent 4 come from 50 and -200 divided by ten with the sign
    // dropped; its growth of 10 and -20 becomes 1 and 2 in the same way.
    poison.Value_Eff = {{30, {50, -200}}};
    poison.Grow_Para = {10, -20};
    // The 6 is a key of Raise_Eff, not seconds: the duration of 4 grows by the 150 of that row.
    // The 4 in Probably_Eff below leads to a growth of 10 likewise.
    poison.Time_Eff = {Lifetime::SECONDS, 4, 6};
    poison.Probably_Eff = 4;
    SkillRow dart;
    dart.Skill_ID = DART;
    dart.Addition_Buff.push_back({.id = POISON, .chance = 60});
    tables.put<BuffRow>({poison});
    tables.put<SkillRow>({dart});
    tables.put<Raise_EffRow>({{4, 10}, {6, 150}});
    tables.put<TalentRow>({talent(1, {1, 3}, 3), talent(2, {35, 50}, 5), talent(3, {101, 10}, 5),
                           talent(4, {POISON, TalentEffect::VALUE}),
                           talent(5, {POISON, TalentEffect::DURATION}),
                           talent(6, {POISON, TalentEffect::CHANCE}, 0, DART),
                           talent(7, {POISON, TalentEffect::CHANCE}), talent(9, {36, 10}, 10)});
    // Lists the base values first, then their growth, so that one matcher compares all four.
    const auto values = [&](int64_t id) {
        const TalentValues v = getAttri(tables, id);
        return std::vector{v.ba, v.bp, v.ga, v.gp};
    };
    using testing::ElementsAre;
    EXPECT_THAT(values(1), ElementsAre(3, 0, 3, 0));
    EXPECT_THAT(values(2), ElementsAre(5, 0, 0.5, 0)) << "healing is per mille";
    EXPECT_THAT(values(9), ElementsAre(1, 0, 1, 0)) << "and so is what one receives";
    EXPECT_THAT(values(3), ElementsAre(1, 0, 0.5, 0));
    EXPECT_THAT(values(4), ElementsAre(5, 20, 1, 2));
    EXPECT_THAT(values(5), ElementsAre(4, 0, 150, 0));
    EXPECT_THAT(values(6), ElementsAre(60, 0, 10, 0));
    // Talent 7 wants the chance of a buff but names no skill to take it from, and talent 8 has no
    // row; both throw. Talent 6 finds its 60 in the Addition_Buff of DART.
    EXPECT_THROW(values(7), std::runtime_error);
    EXPECT_THROW(values(8), std::runtime_error);
    // Level 4 is the base of 3 with three growths of 3 on top.
    EXPECT_EQ(getAttri(tables, 1).at(4), 12);
}

// ICON may name a talent or a skill. Without one the talent's own id is used; a skill lends the
// picture of its Eff_Skill_ID, so 30 leads to 31.png. Skill 40 has no such id and talent 5 has no
// row, so both fall back to talent_non.png.
TEST(TalentPicture, IsItsOwnOrBorrowed) {
    Tables tables;
    tables.put<TalentRow>({{.Talent_ID = 1},
                           {.Talent_ID = 2, .ICON = 1},
                           {.Talent_ID = 3, .ICON = 30},
                           {.Talent_ID = 4, .ICON = 40}});
    tables.put<SkillRow>({{.Skill_ID = 30, .Eff_Skill_ID = 31}, {.Skill_ID = 40}});
    EXPECT_EQ(getImagePath(tables, 1), "Icon/Talent/1.png");
    EXPECT_EQ(getImagePath(tables, 2), "Icon/Talent/1.png");
    EXPECT_EQ(getImagePath(tables, 3), "Icon/Skill/31.png");
    for (const int without : {4, 5})
        EXPECT_EQ(getImagePath(tables, without), "Icon/Talent/talent_non.png");
}

TEST(TalentRules, APageThatIsCutShortHasTheLinesThatThereAre) {
    // The list must be copied here, since the tables made by tree() are gone at the end of the
    // statement.
    std::vector<TalentLine> lines = getTalentList(tree(), TALENTED);
    lines.pop_back();
    for (const auto& [page, count] : {std::pair{0, 0u}, {1, 3u}, {2, 2u}, {3, 0u}})
        EXPECT_EQ(getTalentByPageIndex(page, lines).size(), count) << page;
    Tables tables;
    tables.put<Talent_ProjectRow>({{TALENTED, lines}});
    EXPECT_EQ(getTalentState(tables, {TALENTED}, {2, 2, 3}).list.size(), 2u);
    EXPECT_EQ(getTalentState(tables, {TALENTED}, {1, 1, 4}).id, 0);
}

// A plain cell is written as talent, level, previous, evolve. A joint puts above and below before
// the evolve step, so [6,9,5,7,8,3] must give evolve 3, above 7 and below 8. The 0 in the third
// column adds no line.
TEST(TalentRules, ATreeIsReadLineByLineAndItsJointNamesTheStepLast) {
    std::string file = "Character_ID";
    for (const std::string column : Talent_ProjectRow::LINE_COLUMNS) file += "\t" + column;
    file += "\n7\t[[1,0,0,1],[2,0,5,2],[3,0,5,3]]\t[[4,0,0,1],[5,0,5,2],[6,9,5,7,8,3]]\t0\n";
    const Tables tables([&](const std::string&) { return file; });
    const std::vector<TalentLine>& lines = getTalentList(tables, 7);
    ASSERT_EQ(lines.size(), 2u);
    const auto [talent, level, previous, evolve, above, below] = lines[1][2];
    EXPECT_EQ(std::tuple(talent, level, previous, evolve, above, below),
              std::tuple(6, 9, 5, 3, 7, 8));
    EXPECT_EQ(lines[0][2].evolve, 3);
}
