/*
 * Checks the guild's rules for its artifact, its attributes, its buildings and its war. Each test
 * fills just the tables it reads. Most rules look up a row by level, and the cases show which row
 * that is: an effect stands in the row of the level itself, and the price of a step in the row of
 * the level it leads to. Missing rows give an empty, zero or fallback answer, which the tests pin
 * down as well.
 */
#include <gmock/gmock.h>

#include "app/config/guild/ArtifactRules.h"
#include "app/config/guild/Gh_qiang.h"
#include "app/config/guild/GuildBuildingRules.h"
#include "app/config/guild/GuildWarRules.h"
#include "app/config/guild/gh_pvp_fuhuo.h"
#include "app/config/guild/ghavatar.h"
#include "app/config/guild/ghbuilding.h"
#include "app/config/text/String.h"

using namespace game;
using testing::ElementsAre;

TEST(Artifact, ItsStarFollowsItsLevel) {
    // Each entry is the level at which a star begins. Level 89 is past 60 but short of 90, so it
    // has star 4, begun at 60.
    const Gh_EquipRow artifact{.fendang = {0, 10, 30, 60, 90}};
    const std::pair<int, ArtifactStar> cases[] = {
        {0, {1, 0}}, {9, {1, 0}}, {10, {2, 10}}, {89, {4, 60}}, {100, {5, 90}}};
    for (const auto& [level, star] : cases) EXPECT_EQ(artifactStar(artifact, level), star) << level;
}

TEST(Artifact, ItsValuesAndPriceGrowWithTheLevel) {
    Tables tables;
    tables.put<Gh_EquipRow>({{.ID = 800100101,
                              .Fragment = 20000,
                              .Attri_Type = {11, 12},
                              .AttriBase = {{20000, 72000}, {20000, 4800}},
                              .Qiang_Grow = {{400, 3500}}}});
    tables.put<Gh_qiangRow>({{.ID = 810010100, .cost = 800}, {.ID = 810010101, .cost = 1000}});
    // Two levels add 2 * 400 to 20000 and 2 * 3500 to 72000.
    const auto values = artifactAttributes(*tables.find<Gh_EquipRow>(800100101), 2);
    EXPECT_EQ(values[0].value.percent, 20800);
    EXPECT_EQ(values[0].value.flat, 79000);
    EXPECT_EQ(values[1].value.flat, 4800) << "no growth given";
    // An artifact not yet owned costs its fragments, and the level plays no part.
    EXPECT_EQ(artifactCost(tables, 800100101, 0, false, 0), 20000);
    // The discount is in percent, not a fraction: 0.4 takes 3.2 off 800, and 796.8 is charged as
    // 797.
    EXPECT_EQ(artifactCost(tables, 800100101, 0, true, 0.4), 797);
    EXPECT_EQ(artifactCost(tables, 800100101, 1, true, 10), 900);
    // No price row exists for level 2, so 0 here means that there is nothing more to buy.
    EXPECT_EQ(artifactCost(tables, 800100101, 2, true, 0), 0);
}

TEST(Guild, AttributesHaveALevelAnEffectAndANextStep) {
    Tables tables;
    tables.put<ghupgradeRow>(
        {{.ID = 1, .Jianshi_upgrade = 50, .Gh_people_Para = {20}, .Jianshi_upgrade_Para = {3, 5}},
         {.ID = 2, .Gh_people = 3000, .Gh_people_Para = {21}}});
    // This attribute starts at level 1 and those of the jobs at 0, so a stored 0 reads differently
    // for each.
    const GuildAttribute& people = *guildAttribute("people");
    const GuildAttribute& warriors = guildJobUpgrade(Job::WARRIOR);
    EXPECT_EQ(people.level(0), 1);
    EXPECT_THAT(guildParameter(tables, people, 1), ElementsAre(20));
    // Leaving level 1 is priced in row 2. From level 2 the answer is empty, as there is no row 3.
    EXPECT_EQ(guildExperience(tables, people, 1), 3000);
    EXPECT_EQ(guildExperience(tables, people, 2), std::nullopt);
    EXPECT_EQ(warriors.level(0), 0);
    EXPECT_TRUE(guildParameter(tables, warriors, 0).empty());
    EXPECT_EQ(guildExperience(tables, warriors, 0), 50) << "the price of activating it";
    EXPECT_STREQ(guildJobUpgrade(Job::GENERAL).name, "gongjianshou_ug");
}

TEST(Guild, BuildingsLookGranderWithTheirLevel) {
    Tables tables;
    // Each row gives the level at which its look begins, for each kind of building. Level 20 of
    // DONATION is still short of 21 and keeps look 2.
    tables.put<ghavatarRow>({{1, 1, 1, 1, 1}, {2, 11, 7, 7, 11}, {3, 21, 13, 13, 21}});
    EXPECT_EQ(guildBuildingLook(tables, GuildBuilding::DONATION, 20), 2);
    EXPECT_EQ(guildBuildingLook(tables, GuildBuilding::DONATION, 21), 3);
    EXPECT_EQ(guildBuildingLook(tables, GuildBuilding::MANAGEMENT, 6), 1);
    // Level 50 is past every threshold above, so look 1 shows that this building does not change.
    EXPECT_EQ(guildBuildingLook(tables, GuildBuilding::PVP, 50), 1);
}

TEST(Guild, TheWarPricesRevivalsAndRewardsRanks) {
    Tables tables;
    // The pair is the first and last revival at that price, and -1 leaves the end open, so the
    // 31st costs 150. A count of 0 fits no row and gets the fallback of 10.
    tables.put<gh_pvp_fuhuoRow>({{1, {1, 1}, {161020009, 50}}, {2, {2, -1}, {161020009, 150}}});
    EXPECT_EQ(revivalPrice(tables, 1), 50);
    EXPECT_EQ(revivalPrice(tables, 31), 150);
    EXPECT_EQ(revivalPrice(tables, 0), 10);
    tables.put<ghpvp_rewardRow>(
        {{.ID = 1, .Type = {3, 10}, .r_pai = {2}}, {.ID = 2, .Type = {3, 10}, .r_pai = {11, 20}}});
    EXPECT_EQ(territoryReward(tables, 3, 15)->ID, 2);
    EXPECT_EQ(territoryReward(tables, 3, 3), nullptr);
    EXPECT_EQ(territoryReward(tables, 11, 2), nullptr);
}

TEST(Guild, NoAttributeOutgrowsTheGuild) {
    Tables tables;
    tables.put<ghupgradeRow>({{.ID = 2, .Gh_people = 100}, {.ID = 3, .Gh_people = 200}});
    const struct {
        const char* attribute;
        int level, exp, guildLevel;
        bool accepted;
    } CASES[] = {{"people", 1, 95, 2, true},  {"people", 1, 80, 1, true},
                 {"people", 1, 81, 1, false}, {"people", 2, 0, 1, false},
                 {"people", 3, 0, 9, false},  {"guild", 1, 9999, 1, true}};
    for (const auto& c : CASES)
        EXPECT_EQ(isContributeable(tables, *guildAttribute(c.attribute), c.level, c.exp, 20,
                                   c.guildLevel),
                  c.accepted)
            << c.attribute << " " << c.level << " " << c.exp;
}

TEST(Guild, AnEffectIsToldWithItsNumbers) {
    Tables tables;
    tables.put<ghupgradeRow>(
        {{.ID = 1, .jianzhu_yl_discount_Para = {11, 25'000'000}, .Shop_discount_Para = {0.005}}});
    tables.put<ghbuildingRow>({{.ID = 25, .String = 1}, {.ID = 30, .String = 2}});
    tables.put<StringRow>({{1, "-{1}%"}, {2, "Life {2}"}});
    EXPECT_EQ(formattedAttriString(tables, *guildAttribute("shop_discount"), 1), "-0.005%");
    // This attribute reads its numbers from the jianzhu_yl_discount_Para column, whose name does
    // not match its own.
    EXPECT_EQ(formattedAttriString(tables, *guildAttribute("gf_field_main_npc"), 1),
              "Life 25000000");
}
