/*
 * Checks the costs of raising stars and quality, and the conditions and number of enchants of an
 * heirloom. Rows for stars and quality are found by a key composed from who grows and the step.
 * The heirloom tests need no tables, as they hand over the row together with what the player has
 * reached.
 */
#include <gmock/gmock.h>

#include "app/config/heroes/growth/HeirloomRules.h"
#include "app/config/heroes/growth/QualityRules.h"
#include "app/config/heroes/growth/StarRules.h"

using namespace game;
using testing::ElementsAre;

TEST(Growth, StarsAndQualityStepsAreFoundByWhoGrows) {
    Tables tables;
    // The key ends in the aptitude and the star, 10 and 06. A row of zeros and a missing row both
    // give an empty cost, so a caller cannot tell them apart.
    tables.put<BaoBao_Rising_StarRow>({{150001006, {200, 2000000}}, {150001007, {0, 0}}});
    EXPECT_EQ(starCost(tables, 10, 6), (StarCost{200, 2000000}));
    EXPECT_EQ(starCost(tables, 10, 7), StarCost{});
    EXPECT_EQ(starCost(tables, 99, 1), StarCost{}) << "no row";

    tables.put<EvolveRow>(
        {{622213001, {{1, 4000}, {2, 3}}, {}}, {622213002, {{1, 9000}, {3, 5}}, {}}});
    EXPECT_EQ(evolveStep(tables, Grower::PET, Job::MAGE, 13, 0)->ID, 622213001);
    EXPECT_EQ(evolveStep(tables, Grower::LEADER, Job::MAGE, 13, 1), nullptr);
    // Three steps are asked for but two have rows. Item 1 is added up to 4000 + 9000, and the
    // later step's items come before those of the earlier one.
    EXPECT_THAT(evolveSpent(tables, Grower::PET, Job::MAGE, 13, 3),
                ElementsAre(ItemCount{1, 13000}, ItemCount{3, 5}, ItemCount{2, 3}));
}

TEST(HeirloomRules, FiveConditionsAwakenAnHeirloom) {
    InheritRow heirloom;
    heirloom.Target_1.rolelevel = 70;
    heirloom.Target_2.star = 6;
    heirloom.Target_3.pvprank = 50;
    heirloom.Target_4.getpet = {18, 2};
    heirloom.Target_5.parklv = 30;
    // Rank 51 misses the required 50, since a lower rank is better, and 29 misses 30. Two
    // aptitudes reach 18, as the fourth condition asks; a higher one counts too.
    HeirloomStanding standing{70, 6, 51, 29, {18, 20, 16}};
    EXPECT_THAT(heirloomConditions(heirloom, standing),
                ElementsAre(true, true, false, true, false));
    standing.aptitudes = {18, 16};
    standing.pvprank = 50;
    EXPECT_THAT(heirloomConditions(heirloom, standing),
                ElementsAre(true, true, true, false, false));
    // Rank 0 would pass a plain comparison with 50, so it has to be excluded by itself.
    standing.pvprank = 0;
    EXPECT_FALSE(heirloomConditions(heirloom, standing)[2]) << "never on the ladder";
}

TEST(HeirloomRules, TenEnchantsAreAsManyAsTheMaterialsAllow) {
    Inherit_UpgradeRow way;
    way.ITEM = {{1, 4}, {2, 10}};
    const auto times = [&](int64_t first, int64_t second) {
        return enchantTimes(way, [&](int64_t item) { return item == 1 ? first : second; });
    };
    // The scarcest material decides: 7 / 4 gives 1, although the other would allow 100.
    EXPECT_EQ(times(7, 1000), 1);
    EXPECT_EQ(times(400, 30), 3);
    EXPECT_EQ(times(400, 1000), 10);
    EXPECT_EQ(times(3, 1000), 10) << "asked for ten, and refused for want of materials";
}
