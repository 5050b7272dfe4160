/*
 * Checks what depends on a character's job: tasks on the way to a grade, the contents of chests,
 * and the attributes of awakening. Tasks are found by a composed key, chests by a column for each
 * job, and awakening by job, aptitude and stage. Rewards other than a job chest pass through
 * unchanged.
 */
#include <gmock/gmock.h>

#include "app/config/heroes/JobRules.h"
#include "app/config/heroes/Joblevel_task.h"
#include "app/config/heroes/growth/Wakeup.h"

using namespace game;
using testing::ElementsAre;

namespace {

constexpr int64_t CHEST = 730000012;
const std::vector<ItemCount> FOR_WARRIORS = {{160010048, 30}}, FOR_OTHERS = {{160010073, 30}};

Tables chests() {
    Tables tables;
    tables.put<Job_baoxiangRow>(
        {{CHEST, FOR_OTHERS, FOR_WARRIORS, FOR_OTHERS, FOR_OTHERS, FOR_OTHERS, FOR_OTHERS}});
    return tables;
}

}  // namespace

TEST(JobRules, ATaskStandsAtAStepOfOneGradeOnly) {
    Tables tables;
    // The last four digits are the grade and the step, so 0901 answers for grade 9, step 1. The
    // second row stands at step 2 and is therefore not found when step 1 is sought from grade 10.
    tables.put<Joblevel_taskRow>({{630020901, 550990003}, {630021902, 550990004}});
    EXPECT_EQ(jobTask(tables, Job::MAGE, 9, 1), 550990003);
    EXPECT_EQ(jobTask(tables, Job::MAGE, 9, 2), 0);
    EXPECT_EQ(jobTask(tables, Job::GENERAL, 9, 0), 0);
    EXPECT_EQ(nextJobTaskStep(tables, Job::MAGE, 4, 1), 9);
    EXPECT_EQ(nextJobTaskStep(tables, Job::MAGE, 10, 1), 0);
}

TEST(JobRules, AJobChestHoldsSomethingElseForEachCalling) {
    const Tables tables = chests();
    // Opening keeps the order and puts the list for the job in the chest's place. The chest's own
    // count of 7 does not multiply it: 30 come out, not 210.
    const std::vector<ItemCount> rewards = {{161020008, 5}, {CHEST, 7}};
    EXPECT_THAT(openJobChests(tables, rewards, Job::WARRIOR),
                ElementsAre(ItemCount{161020008, 5}, FOR_WARRIORS[0]));
    EXPECT_THAT(openJobChests(tables, rewards, Job::GENERAL),
                ElementsAre(ItemCount{161020008, 5}, FOR_OTHERS[0]));
    EXPECT_EQ(shownItem(tables, {CHEST, 1}, Job::WARRIOR), FOR_WARRIORS[0]);
    EXPECT_EQ(shownItem(tables, {CHEST + 1, 1}, Job::WARRIOR), (ItemCount{CHEST + 1, 1}));
}

TEST(JobRules, AwakeningGivesItsAttributesForEachLevel) {
    Tables tables;
    // The numbers given to awakened are the levels of stages 1, 2 and so on: ten times the first
    // row and three times the third. The second row repeats job, aptitude and stage of the first
    // and adds nothing, or item 12 would show 1410. The third stage has level 2 but no row, so it
    // gives nothing.
    tables.put<WakeupRow>({{1, Job::WARRIOR, 18, 1, 0, 0, {{12, 140}, {21, 80}}},
                           {2, Job::WARRIOR, 18, 1, 0, 0, {{12, 1}}},
                           {3, Job::WARRIOR, 18, 2, 0, 0, {{11, 2700}, {23, 10}}}});
    EXPECT_THAT(awakened(tables, Job::WARRIOR, 18, {10, 3, 2, 0}),
                ElementsAre(AttrAmount{12, 1400}, AttrAmount{21, 800}, AttrAmount{11, 8100},
                            AttrAmount{23, 30}));
    EXPECT_THAT(awakened(tables, Job::MAGE, 18, {10, 3, 2, 0}), ElementsAre());
}
