/*
 * Checks what a piece of equipment is worth, costs, returns and requires, from one set of small
 * tables with a hat, a ring and a sword. The fixture fills the tables for equipment, growth,
 * strengthening prices and blessings, and the tests for advice and suits put in further rows of
 * their own. Strengthening and melting use the same price rows, and attributes and blessing costs
 * the same bands, so a changed number in the fixture shifts the expectations of several tests.
 */
#include <gmock/gmock.h>

#include "app/config/goods/ItemIds.h"
#include "app/config/goods/MeltingRules.h"
#include "app/config/goods/equip/Destiny_Grow.h"
#include "app/config/goods/equip/Destiny_Ratio.h"
#include "app/config/goods/equip/EquipRules.h"
#include "app/config/goods/equip/EquipSets.h"
#include "app/config/goods/equip/Equip_Master.h"
#include "app/config/goods/equip/Equip_Qiang.h"
#include "app/config/goods/equip/Equip_Recommend.h"
#include "app/config/heroes/Attribute.h"

using namespace game;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

constexpr int64_t HAT = 171300003, RING = 178200002, SWORD = 175610001;
constexpr int64_t SCROLL = 162010064, THREAD = 164010052, KNOT = 164010046;

EquipRow equip(int64_t id, Seat seat, int quality, int hole) {
    EquipRow row;
    row.ID = id;
    row.Seat = seat;
    row.Quality = quality;
    row.Hole = hole;
    row.Price = 100;
    row.Jing_Max = 1;
    return row;
}

// The key joins the piece and its star, so each star of a piece has a row of its own. The sums and
// growths are in hundredths: 32500 shows as 325.
Equip_GrowRow growth(int64_t equip, int star, std::vector<int> attributes, std::vector<double> sum,
                     std::vector<double> perLevel) {
    Equip_GrowRow row;
    row.ID = 2000000000000 + equip * 100 + star;
    row.EquipID = equip;
    row.Jinglvl = star;
    row.Max_lvl = 10;
    row.AttriType = std::move(attributes);
    row.Sum_Attri = std::move(sum);
    row.Qiang_Grow = std::move(perLevel);
    // The material is what reaching this star costs, so the row of star 0 has none.
    if (star > 0) row.JingMaterial = {{SCROLL, 3}, {ITEM_COIN_ID, 1000}};
    return row;
}

// One row serves ten blessings, from first to first + 9: the knots pay for the first of them and
// the threads for the others. The four numbers are scaled by the ratio of the blessing level, in
// ten-thousandths.
Destiny_GrowRow band(int first) {
    return {SWORD * 1000 + first,
            {{THREAD, 32}},
            {{KNOT, 4}},
            {Attrib::PHYATT, Attrib::VIT},
            {180000, 1350, 6600, 0}};
}

struct EquipRules : testing::Test {
    Tables tables;
    EquipRules() {
        EquipRow sword = equip(SWORD, Seat::WEAPON, 7, 2);
        sword.Job = Job::WARRIOR;
        sword.Equip_Level = 35;
        EquipRow ring = equip(RING, Seat::RING, 3, 1);
        ring.GET.stage = {50040010, 50060010};
        tables.put<EquipRow>({equip(HAT, Seat::HEAD, 2, 2), ring, sword});
        tables.put<Equip_GrowRow>({growth(HAT, 0, {11, 12, 13}, {32500, 2500, 2500}, {887, 68}),
                                   growth(HAT, 1, {11, 12, 13}, {57270, 4405, 4405}, {976, 75, 75}),
                                   growth(SWORD, 0, {Attrib::PHYATT, Attrib::VIT, Attrib::DODGE},
                                          {10000, 100, 500}, {})});
        std::vector<Equip_QiangRow> prices;
        // Steps run on through the stars, ten to a star, so steps 11 to 20 belong to star 1. The
        // jump from 90 to 99 shows which star was charged.
        for (int step = 1; step <= 20; ++step)
            prices.push_back({190020000 + step, step > 10 ? 99 : 90, 80, 70, 45});
        tables.put<Equip_QiangRow>(prices);
        tables.put<Destiny_GrowRow>({band(1), band(11)});
        std::vector<Destiny_RatioRow> ratios;
        // At blessing 1 the ratio is 28, so the sword gains 180000 * 28 / 10000 = 504 of the first
        // attribute.
        for (int level = 1; level <= 20; ++level) ratios.push_back({level, 28 * level});
        tables.put<Destiny_RatioRow>(ratios);
    }
    // Takes the level before the star, while strengthenCost and the pieces given to meltReturn
    // take the star before the level. Swapping two ints compiles without a word.
    std::vector<int64_t> shown(int64_t equip, int level, int star, int bless) {
        std::vector<int64_t> amounts;
        for (const auto& a : getEquipAttributes(tables, equip, level, star, bless))
            amounts.push_back(a.attri);
        return amounts;
    }
};

}  // namespace

TEST_F(EquipRules, AttributesGrowWithLevelsStarsAndBlessings) {
    EXPECT_THAT(shown(HAT, 0, 0, 0), ElementsAre(325, 25, 25));
    // Ten levels add 10 * 887 to 32500, and 413.7 shows as 414.
    EXPECT_THAT(shown(HAT, 10, 0, 0), ElementsAre(414, 32, 25)) << "the third has no growth";
    EXPECT_THAT(shown(HAT, 0, 2, 0), IsEmpty()) << "no such star";
    EXPECT_THAT(shown(SWORD, 0, 0, 1), ElementsAre(604, 4, 5)) << "100 + 504, 1 + 3.78, 5";
    // Level 11 falls in the second band, with ratio 308: 100 + 5544 and 1 + 41.58, which shows as
    // 42. The third attribute is not among those blessed and stays at 5.
    EXPECT_THAT(shown(SWORD, 0, 0, 11), ElementsAre(5644, 42, 5));
    EXPECT_DOUBLE_EQ(blessAttributes(tables, SWORD, 10)[1].value, 37.8);
    // Goes from level 10 of star 0 to level 0 of star 1: 57270 shows as 573, so the gain outweighs
    // the ten levels given up.
    const auto gained = getEquipAttriAdd(tables, HAT, 10, 0, 0, 1);
    EXPECT_EQ(gained[0].attri, 573 - 414);
}

TEST_F(EquipRules, StrengtheningIsPaidByStepAndSeat) {
    EXPECT_EQ(strengthenCost(tables, 2, Seat::HEAD, 0, 0), 90);
    // Star 1 at level 0 buys step 11, hence 99. The ring below pays 45 for the same step, from the
    // last column.
    EXPECT_EQ(strengthenCost(tables, 2, Seat::HEAD, 1, 0), 99);
    EXPECT_EQ(strengthenCost(tables, 2, Seat::RING, 1, 0), 45);
    // The cost is that of the whole way from level 3 to 10, whatever is held. The 200 coins pay
    // for two steps of 90, so the level reached is 5.
    const StrengthenPlan plan = strengthenPlan(tables, 2, Seat::HEAD, 0, 3, 10, 200);
    EXPECT_EQ(plan.cost, 7 * 90);
    EXPECT_EQ(plan.reached, 5);
    EXPECT_EQ(getEquipMaxLv(tables, HAT, 30), 10) << "stars past the last count as the last";
    EXPECT_EQ(getEquipMaxStar(tables, 1), 32);
}

TEST_F(EquipRules, MeltingReturnsWhatWasPutIn) {
    const auto returned = meltReturn(tables, {{HAT, 1, 2}, {HAT, 0, 1}});
    // Each piece returns its price of 100 and its strengthening: ten steps at 90 and two at 99 for
    // the hat of star 1, one step at 90 for the other. The 1000 coins of the star's material are
    // added to the same entry.
    const int64_t coins = (100 + 2 * 99 + 10 * 90) + (100 + 90);
    EXPECT_THAT(returned, ElementsAre(ItemCount{SCROLL, 3}, ItemCount{ITEM_COIN_ID, 1000 + coins}));
}

TEST_F(EquipRules, TheFirstBlessingOfEachTenCostsExtra) {
    EXPECT_THAT(getDestinyBlessMaterial(tables, SWORD, 0), ElementsAre(ItemCount{KNOT, 4}));
    EXPECT_THAT(getDestinyBlessMaterial(tables, SWORD, 9), ElementsAre(ItemCount{THREAD, 32}));
    EXPECT_THAT(getDestinyBlessMaterial(tables, SWORD, 10), ElementsAre(ItemCount{KNOT, 4}));
    // With 4 knots and 70 threads, the first blessing takes the knots and the next two take 64
    // threads. The fourth would need 96 in all, so the answer is 3.
    const auto held = [](int64_t item) { return item == KNOT ? 4 : 70; };
    EXPECT_EQ(getMaxDestinyBlessLevel(tables, SWORD, 0, held), 3);
    EXPECT_EQ(getMaxDestinyBlessLevel(tables, SWORD, 100, held), 100);

    // The list holds the blessing levels at which the skill rises. Below the first entry the
    // result is 0, and reaching an entry exactly is enough, as 20 shows. An empty list gives 2001
    // even at blessing 0.
    const DestinySkill slow{23070001, "", true, {1, 20, 50}};
    EXPECT_EQ(destinySkillLevel(slow, 0), 0);
    EXPECT_EQ(destinySkillLevel(slow, 20), 1002);
    EXPECT_EQ(destinySkillLevel({23070001, "", true, {}}, 0), 2001);
}

TEST_F(EquipRules, APieceFitsItsJobAndPleasesSomeMoreThanOthers) {
    const EquipRow& sword = *tables.find<EquipRow>(SWORD);
    EXPECT_TRUE(canWear(sword, Job::WARRIOR, 35));
    EXPECT_FALSE(canWear(sword, Job::WARRIOR, 34));
    EXPECT_FALSE(canWear(sword, Job::MAGE, 35));
    EquipRow hat;
    hat.Jobside = {1, 2};
    EXPECT_EQ(recommendPriority(hat, {3, 1, 2}), 1);
    hat.Jobside = {3};
    EXPECT_EQ(recommendPriority(hat, {3, 1, 2}), 2);
}

TEST_F(EquipRules, AdviceFollowsTheCampaign) {
    Equip_RecommendRow early, late;
    early.ID = 1;
    early.Stage_ID = 50010001;
    // The seat is taken from the column and not from the piece, so a head piece can stand here and
    // be told apart from the ring.
    early.Seat8 = HAT;
    early.Weapon1 = SWORD;
    late.ID = 2;
    late.Stage_ID = 50040010;
    late.Seat8 = RING;
    tables.put<Equip_RecommendRow>({early, late});
    EXPECT_EQ(getRecommandEquip(tables, 50010000, Seat::RING, Job::MAGE).equip, 0);
    // One stage short of the later row, the earlier one still holds.
    EXPECT_EQ(getRecommandEquip(tables, 50040009, Seat::RING, Job::MAGE).equip, HAT);
    const EquipAdvice ring = getRecommandEquip(tables, 50040010, Seat::RING, Job::MAGE);
    EXPECT_EQ(ring.equip, RING);
    EXPECT_EQ(ring.stage, 50040010);
    // The later row names no weapon, so the advice falls back to the earlier row.
    EXPECT_EQ(getRecommandEquip(tables, 50040010, Seat::WEAPON, Job::WARRIOR).equip, SWORD);
    EXPECT_EQ(betterEquip(tables, 2, Seat::RING, Job::MAGE), RING) << "the second piece advised";
    EXPECT_EQ(betterEquip(tables, 3, Seat::RING, Job::MAGE), 0);
}

TEST_F(EquipRules, SuitsAskForEightPiecesAndElevenCards) {
    std::vector<Equip_MasterRow> suits;
    for (const int64_t id : {820030000, 820030001, 820200002, 820210503, 820210510, 820210611})
        suits.push_back({id, int(id / 10000 % 100), {}, {}});
    tables.put<Equip_MasterRow>(suits);
    // Eight equal pieces with one card each, of grade 6. That makes 8 cards, enough for 820210503,
    // which asks for 3 cards of grade 5, but not for the 10 of 820210510.
    std::vector<WornEquip> worn(8, {RING, 1, {{3, 6}}});
    EXPECT_THAT(activeSuits(tables, worn), ElementsAre(820030001, 0, 820210503)) << "no row for 3";
    // Now there are 7 + 4 = 11 cards. One has grade 5, so the suit of eleven at grade 6 is missed
    // by one card until the next change. The lowest first number is now 2, for which the second
    // group has a row.
    worn[0].cards = {{2, 7}, {5, 7}, {5, 7}, {5, 5}};
    EXPECT_THAT(activeSuits(tables, worn), ElementsAre(820030001, 820200002, 820210510));
    worn[0].cards[3].grade = 6;
    EXPECT_THAT(activeSuits(tables, worn), ElementsAre(820030001, 820200002, 820210611));
    EXPECT_EQ(getEquipSuitProgress(tables, 820030001, worn), (SuitProgress{8, 8}));
    EXPECT_EQ(getEquipSuitProgress(tables, 820210611, worn), (SuitProgress{11, 11}));
    // Seven pieces end both suits that need eight, but the 10 cards left still make 820210510.
    worn.pop_back();
    EXPECT_THAT(activeSuits(tables, worn), ElementsAre(0, 0, 820210510));
    // The argument is the place of the group, 1 to 3, and not the number inside the id.
    EXPECT_EQ(getFirstEquipSuit(tables, 1), 820030000);
    EXPECT_EQ(getFirstEquipSuit(tables, 3), 820210503);
}
