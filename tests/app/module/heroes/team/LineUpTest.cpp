/*
 * Checks the line-up's rules without any screen: who of a saved formation is let in, how the
 * roster is sorted, and what filling and clearing do. A line-up is built from the hero, the pets,
 * a limit on members with an optional least level, and the saved places. The results are seven
 * places, in which 0 is empty.
 */
#include <gmock/gmock.h>

#include "app/module/heroes/team/LineUp.h"

namespace game::team {
namespace {

using Places = std::vector<int64_t>;
using testing::ElementsAre;

// His id 99 turns up in no result, because the line-up writes the leader as 1.
const Entry HERO{.id = 99, .type = Job::MAGE, .lv = 20, .power = 50};
// Pet 14 is the strongest but has no life left, 11 is the only one below level 30, and 15 and 16
// tie on power.
const std::vector<Entry> PETS{
    {.id = 11, .type = Job::WARRIOR, .lv = 25, .power = 10},
    {.id = 12, .type = Job::ARCHER, .lv = 40, .power = 90},
    {.id = 13, .type = Job::MINISTER, .lv = 40, .power = 80},
    {.id = 14, .type = Job::THIEF, .lv = 40, .percent = 0, .power = 99},
    {.id = 15, .type = Job::MAGE, .lv = 40, .power = 70},
    {.id = 16, .type = Job::WARRIOR, .lv = 40, .power = 70},
};

Entry heroWith(double percent) {
    Entry hero = HERO;
    hero.percent = percent;
    return hero;
}

Places rosterOf(const LineUp& lineUp) {
    Places ids;
    for (const Entry* entry : lineUp.roster()) ids.push_back(entry->id);
    return ids;
}

TEST(LineUp, OpensWithThoseOfTheSavedWhoCanFight) {
    // Without the leader among the saved, a living leader stands alone in slot 4. In the last case
    // 14 is dead, 4711 unknown, the second 11 a duplicate and 13 an eighth place, so only 1, 11
    // and 12 keep their slots.
    const struct {
        double life;
        Places saved, placed;
    } cases[] = {
        {100, {}, {0, 0, 0, 1, 0, 0, 0}},
        {100, {11, 12}, {0, 0, 0, 1, 0, 0, 0}},
        {0, {11, 1, 12}, {11, 0, 12, 0, 0, 0, 0}},
        {100, {14, 4711, 1, 11, 11, 0, 12, 13}, {0, 0, 1, 11, 0, 0, 12}},
    };
    for (const auto& each : cases) {
        const LineUp lineUp(heroWith(each.life), PETS, {5}, each.saved);
        EXPECT_EQ(lineUp.teamInfo(), each.placed);
        EXPECT_FALSE(lineUp.dirty());
    }
}

TEST(LineUp, ListsMembersFirstThenByPowerThenById) {
    // Member 11 leads despite a power of 10. The tie at 70 goes to the higher id, 16 before 15.
    EXPECT_THAT(rosterOf(LineUp(HERO, PETS, {5}, Places{1, 11})),
                ElementsAre(11, 14, 12, 13, 16, 15));
}

TEST(LineUp, AMemberWhoGoesHomeStandsBelowTheOthersAtOnce) {
    LineUp lineUp(HERO, PETS, {3}, Places{1, 11, 13});
    EXPECT_THAT(rosterOf(lineUp), ElementsAre(13, 11, 14, 12, 16, 15));
    // The argument counts places from 0, so 1 means pet 11.
    lineUp.removeFromTeam(1);
    EXPECT_THAT(rosterOf(lineUp), ElementsAre(13, 14, 12, 16, 15, 11));
}

TEST(LineUp, FillsWithTheStrongestLivingAndOrdersByJob) {
    LineUp lineUp(HERO, PETS, {5}, Places{0, 11, 0, 1});
    EXPECT_TRUE(lineUp.fill());
    // Pet 11 stays, and 12, 13 and 16 join to make five: 50 + 10 + 90 + 80 + 70 = 300. Places then
    // follow the job, and the stronger of two warriors stands first. The roster goes by power
    // alone now, so member 11 comes last.
    EXPECT_THAT(lineUp.teamInfo(), ElementsAre(16, 11, 13, 1, 12, 0, 0));
    EXPECT_THAT(rosterOf(lineUp), ElementsAre(14, 12, 13, 16, 15, 11));
    EXPECT_EQ(lineUp.getTotalPower(), 300);
    ASSERT_TRUE(lineUp.isComplete());
    lineUp.clear();
    EXPECT_THAT(lineUp.teamInfo(), ElementsAre(1, 0, 0, 0, 0, 0, 0));
}

TEST(LineUp, DropsWhoeverIsBelowTheLeastLevel) {
    LineUp lineUp(heroWith(40), PETS, {7, 30}, Places{11, 1});
    // Hero and pet 11 are below 30 and 14 is dead. Four remain for seven places, so filling
    // reports false.
    EXPECT_FALSE(lineUp.fill());
    EXPECT_THAT(lineUp.teamInfo(), ElementsAre(16, 13, 15, 12, 0, 0, 0));
    lineUp.clear();
    EXPECT_THAT(lineUp.teamInfo(), testing::Each(0));
}

TEST(LineUp, ClearsToNobodyWhenTheLeaderIsDead) {
    LineUp lineUp(heroWith(0), PETS, {2}, Places{11, 12});
    lineUp.clear();
    EXPECT_EQ(lineUp.teamMemberCount(), 0);
}

}  // namespace
}  // namespace game::team
