/*
 * Checks the shipped tables themselves, not the code that reads them: ids, counts and links
 * between rows that other parts of the game take for granted. All tests share one read-only set of
 * tables. Most follow ids from one table into another, so a failure usually means that a row was
 * changed, removed or left behind when its partner changed.
 */
#include <gmock/gmock.h>

#include <algorithm>
#include <set>

#include "app/config/Resources.h"
#include "app/config/campaign/CampaignRules.h"
#include "app/config/goods/Item.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/goods/Summon.h"
#include "app/config/heroes/Character.h"
#include "app/config/story/GuideIds.h"
#include "app/config/story/Talk.h"
#include "app/config/table/TableFiles.h"
#include "app/config/text/String.h"
#include "app/config/town/Camp.h"
#include "app/config/town/Task.h"

using namespace game;
using testing::ElementsAre;

namespace {

/// The shipped tables, where scripts, screens and the server rely on particular rows.
struct World : testing::Test {
    // Loaded once for all tests, since reading every table again for each would be slow; being
    // const, it cannot carry changes from one test to the next.
    static inline const Tables tables{tableFiles(resourceFolders())};

    // True if any wave of the stage holds the monster. The stage has to exist, because the row is
    // used without a check.
    static bool appearsIn(int64_t monster, int64_t stage) {
        return std::ranges::any_of(
            tables.find<StageRow>(stage)->Monster_List,
            [&](const auto& wave) { return std::ranges::count(wave, monster) > 0; });
    }
};

}  // namespace

TEST_F(World, FarChaptersOpenAndEndWhereTheirStoriesExpect) {
    const struct {
        int chapter, level;
        int64_t opening, lastStage, waitingTalk;
    } chapters[] = {
        {7, 42, 310010001, 50220010, 90190001},  {8, 49, 320010001, 50270010, 94870001},
        {9, 56, 330010001, 50320010, 94920001},  {10, 62, 340010001, 50370010, 94970001},
        {11, 68, 350010001, 50420010, 95020001}, {12, 74, 360010001, 50470010, 95070001},
        {13, 79, 370010001, 50520010, 95120001}, {14, 84, 380010001, 50570010, 95170001},
        {15, 86, 390010001, 50620010, 95220001}, {16, 90, 400010001, 50670010, 95270001}};
    for (const auto& expected : chapters) {
        SCOPED_TRACE(expected.chapter);
        const auto areas =
            tables.all<FortressRow>().having<&FortressRow::Chapter>(expected.chapter);
        // Ends the test here, as front and back below must not be called on an empty list.
        ASSERT_FALSE(areas.empty());
        EXPECT_EQ(areas.front()->ENTER_LEVEL, expected.level);
        EXPECT_EQ(tables.find<StageRow>(areas.front()->STAGE_LIST[0])->Open_Con.event,
                  expected.opening);
        EXPECT_EQ(areas.back()->STAGE_LIST.back(), expected.lastStage);
        const TalkRow* talk = tables.find<TalkRow>(expected.waitingTalk);
        ASSERT_TRUE(talk);
        // The fifth and sixth digits from the right of the name's id hold the chapter: for chapter
        // 7 the id has to end in 07 and four more digits.
        EXPECT_EQ(talk->NAME_ID / 10'000 % 100, expected.chapter) << "said by a stranger";
    }
}

TEST_F(World, EveryCampsiteAfterTheFirstChapterHasTwoPeople) {
    EXPECT_EQ(tables.all<CampRow>().size(), 28U);
    for (const CampRow& camp : tables.all<CampRow>())
        EXPECT_EQ(camp.NPC.size(), camp.Camp_ID == 1 ? 0U : 2U) << camp.ID;
}

TEST_F(World, MainTasksLeadToTheLastStageAndHuntsToTheirMonsters) {
    // Follows the chain until a task names no successor. The end has to be 50670010, the last
    // stage of chapter 16 above. A chain that led back into itself would never finish.
    const TaskRow* task = tables.find<TaskRow>(FIRST_MAIN_TASK);
    while (task->FOLLOW_ID) task = tables.find<TaskRow>(task->FOLLOW_ID);
    EXPECT_EQ(task->TAG_1.id, 50670010);

    for (const TaskRow& hunt : tables.all<TaskRow>()) {
        if (hunt.TAG_1.type != "monster") continue;
        // Each stage that the hunt's note points to must have the monster in one of its waves, or
        // players would be sent to the wrong place.
        for (const int64_t stage : hunt.NOTE_1.stage)
            EXPECT_TRUE(appearsIn(hunt.TAG_1.id, stage)) << hunt.ID << " at " << stage;
    }
}

TEST_F(World, SummonsListPetsUnderTheirOwnAptitude) {
    const SummonRow &fine = *tables.find<SummonRow>(1), &cheap = *tables.find<SummonRow>(2);
    // The sizes are fixed too, so a pet added to or dropped from a pool fails here even if its
    // aptitude fits.
    const struct {
        const std::vector<int64_t>& pets;
        size_t size;
        int aptitude;
    } pools[] = {{fine.S_Pool, 2, 18},
                 {fine.APlus_Pool, 5, 15},
                 {fine.A_Pool, 11, 14},
                 {cheap.B_Pool, 12, 13},
                 {cheap.C_Pool, 28, 10}};
    for (const auto& pool : pools) {
        EXPECT_EQ(pool.pets.size(), pool.size);
        for (const int64_t pet : pool.pets)
            EXPECT_EQ(tables.find<CharacterRow>(pet)->Qualifications, pool.aptitude) << pet;
    }
}

TEST_F(World, EveryPetHasANameOfItsOwnAndSparksToFind) {
    std::set<std::string> names;
    for (const CharacterRow* pet : tables.all<CharacterRow>().having<&CharacterRow::Show>(true)) {
        // The insertion fails for a name already in the set, so the second pet of that name is the
        // one reported.
        EXPECT_TRUE(names.insert(tables.find<StringRow>(pet->NAME_ID)->CONTENT).second) << pet->ID;
        const Sources& sources = tables.find<ItemRow>(petFragment(pet->ID))->GET;
        // One stage or one function is enough. Sources of an unknown kind do not count.
        EXPECT_FALSE(sources.stage.empty() && sources.func.empty()) << pet->ID;
    }
}

TEST_F(World, RuinStagesEndWithABoss) {
    for (const Stage_YijiRow& stage : tables.all<Stage_YijiRow>()) {
        // Has to hold before back is called, which needs at least one entry.
        ASSERT_EQ(stage.Boss.size(), 3U) << stage.Stage_ID;
        EXPECT_THAT(stage.Boss.back(), ElementsAre(4)) << stage.Stage_ID;
    }
    const Stage_YijiRow& first = *tables.find<Stage_YijiRow>(610201001);
    EXPECT_EQ(first.Hero_Exp, 120);
    EXPECT_EQ(first.Map, 2);
    EXPECT_THAT(first.Att_Aid, ElementsAre(96, 106, 106, 0, 0, 105, 105, 1));
}

TEST_F(World, AStagesLevelRisesThroughItsAreaAndOnIntoItsRuin) {
    // Within one area the level climbs from 7 at 50030001 to 9 at 50030005, and 50040001 goes on
    // at 11.
    const std::pair<int64_t, double> cases[] = {{50030001, 7},  {50030005, 9},   {50031005, 9},
                                                {50040001, 11}, {610201002, 11}, {50670006, 99}};
    for (const auto& [stage, level] : cases)
        EXPECT_DOUBLE_EQ(levelOfStage(tables, stage), level) << stage;
}
