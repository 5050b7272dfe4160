/*
 * Checks how stages, ruins and areas are found and put together for the campaign. Stages live in
 * four tables, and a lookup by ID has to work across them. An area names its stages and ruins,
 * while stages name the area or ruin they belong to, so the rules follow these links in both
 * directions. The map test uses its own tables and suite name, since GoogleTest does not allow
 * TEST and TEST_F in one suite.
 */
#include <gmock/gmock.h>

#include "app/config/campaign/CampaignRules.h"
#include "app/config/campaign/Fortress_Yiji.h"

using namespace game;

namespace {

/// Two areas; the second has a ruin, and a stage that plays differently the first time.
struct Campaign : testing::Test {
    Campaign() {
        tables.put<FortressRow>({{.ID = 80010001, .Chapter = 1, .STAGE_LIST = {50010001}},
                                 {.ID = 80020002, .Chapter = 2, .Yiji = {600020001}}});
        tables.put<StageRow>({{.Stage_ID = 50010001, .Belong_Fortress = 80010001},
                              {.Stage_ID = 50011001, .Belong_Fortress = 80010001},
                              {.Stage_ID = 50030001, .Belong_Fortress = 80020002}});
        tables.put<Stage_YijiRow>({{{.Stage_ID = 610201001, .Belong_Fortress = 600020001}}});
        tables.put<Stage_ghRow>({{{.Stage_ID = 780100001}}});
        tables.put<Stage_InfluenceRow>({{{.Stage_ID = 870010001}}});
    }
    Tables tables;
};

}  // namespace

TEST_F(Campaign, FindsAStageInWhicheverTableHasIt) {
    for (const int64_t id : {50010001, 610201001, 780100001, 870010001})
        EXPECT_EQ(findStage(tables, id)->Stage_ID, id);
    EXPECT_EQ(findStage(tables, 1), nullptr);
}

TEST_F(Campaign, PlacesStagesAndRuinsOnTheMap) {
    EXPECT_EQ(placeOfStage(tables, 50010001), (AreaPlace{80010001, 1}));
    // This takes two steps: the stage belongs to ruin 600020001, and the second area lists that
    // ruin. A stage that belongs nowhere and an unknown ruin have no place.
    EXPECT_EQ(placeOfStage(tables, 610201001), (AreaPlace{80020002, 2}));
    EXPECT_EQ(placeOfStage(tables, 780100001), std::nullopt);
    EXPECT_EQ(placeOfRuin(tables, 600099999), std::nullopt);
}

TEST_F(Campaign, PlaysTheVariantOfAStageUntilItIsPassed) {
    // The second argument is the stage the player has reached but not yet passed. While it is the
    // same stage, the variant with an ID 1000 higher is played, provided that it has a row. Stage
    // 50030001 has none and is played as it is.
    EXPECT_EQ(stageToFight(tables, 50010001, 50010001), 50011001);
    EXPECT_EQ(stageToFight(tables, 50010001, 50030001), 50010001);
    EXPECT_EQ(stageToFight(tables, 50030001, 50030001), 50030001);
}

TEST_F(Campaign, ChestsOpenWithStarsAndOnlyOnce) {
    const FortressRow area{.PHASE_REWARD = {{5, {}}, {20, {}}, {40, {}}}};
    const StarChest& chest = area.PHASE_REWARD[0];
    // The position is the chest's share of the stars for the last chest, 5 / 40, so the last one
    // always sits at 1.
    EXPECT_EQ(chestPosition(area, chest), 0.125);
    EXPECT_EQ(chestPosition(area, area.PHASE_REWARD[2]), 1);
    EXPECT_FALSE(canOpenChest(chest, 4, {}));
    // Opened chests are remembered by the stars they need. Having opened the one for 20 does not
    // block the one for 5.
    EXPECT_TRUE(canOpenChest(chest, 5, {20}));
    EXPECT_FALSE(canOpenChest(chest, 40, {20, 5}));
}

TEST(CampaignMap, GathersAreasByChapter) {
    Tables tables;
    tables.put<StageRow>({{.Stage_ID = 1, .Stamina = 6, .Hero_Exp = 50}, {.Stage_ID = 2}});
    tables.put<Stage_ghRow>({{{.Stage_ID = 3, .Stamina = 9}}});
    tables.put<Fortress_YijiRow>({{.ID = 7}});
    // Areas 10 and 12 share a chapter, and the chapter keeps the name of the first, 5. Area 11
    // lies between them, so the gathering must not rely on neighbouring rows.
    tables.put<FortressRow>({{.ID = 10, .Chapter = 1, .Chapter_Name = 5, .STAGE_LIST = {2, 1}},
                             {.ID = 11, .Chapter = 2, .Yiji = {7}},
                             {.ID = 12, .Chapter = 1, .Chapter_Name = 6}});
    const auto map = getMapData(tables);
    ASSERT_EQ(map.size(), 2u);
    EXPECT_EQ(map.at(1).Chapter_Name, 5);
    // ASSERT ends the test here if an area is missing, before the indexing below could read past
    // the end.
    ASSERT_EQ(map.at(1).areas.size(), 2u);
    // Stages keep the order of the area's list, which puts 2 before 1.
    EXPECT_EQ(map.at(1).areas[0].stages.at(0)->Stage_ID, 2);
    EXPECT_EQ(map.at(2).areas[0].ruins.at(0)->ID, 7);
    EXPECT_EQ(getStageExp(tables, 1), (StageExp{6, 50}));
    // Stage 3 has a stamina cost but is in another stage table, which this rule does not read.
    EXPECT_EQ(getStageExp(tables, 3), StageExp());
}
