#include <gmock/gmock.h>

#include "app/config/Const.h"
#include "app/config/goods/ItemRules.h"
#include "app/config/goods/SummonRules.h"
#include "app/config/goods/equip/CardRules.h"
#include "app/config/heroes/growth/GrowthRules.h"
#include "app/config/heroes/growth/InheritRules.h"

using namespace game;
using testing::ElementsAre;

TEST(ItemRules, AnIdIsAnItemBeforeItIsEquipmentOrACard) {
    Tables tables;
    ItemRow item;
    item.ID = 5;
    item.GRADE = 3;
    EquipRow equip;
    equip.ID = 5;
    equip.Quality = 4;
    EquipRow other = equip;
    other.ID = 6;
    tables.put<ItemRow>({item});
    tables.put<EquipRow>({equip, other});
    tables.put<CardRow>({});
    EXPECT_EQ(getItemConfig(tables, 5).quality(), 3);
    EXPECT_EQ(getItemConfig(tables, 6).quality(), 4);
    EXPECT_FALSE(getItemConfig(tables, 7));
    EXPECT_EQ(getItemConfig(tables, 7).name(), 0);
}

TEST(ItemRules, ABoxFollowsTheLeadersLevel) {
    const Show_BoxRow box{1, {{1, 10, {11}}, {11, 20, {12}}}, {{1, 12, {11}}, {11, 20, {12}}}};
    EXPECT_EQ(boxContents(box, 10)->items.front(), 11);
    EXPECT_EQ(boxContents(box, 21), nullptr);
    const auto choices = boxChoices(box, 13);
    ASSERT_EQ(choices.size(), 1u);
    EXPECT_EQ(choices[0].index, 2) << "counted among all choices";
    EXPECT_EQ(boxChoices(box, 11).size(), 2u);
}

TEST(CardRules, ACardGrowsByEatingAnother) {
    Tables tables;
    Const constants;
    constants.CARD_Limit = {{5, 12}, {6, 5}};
    constants.CARD_LVL = {1, 1.6, 2.08};
    tables.put<Const>({constants});
    CardRow card;
    card.Grade = 6;
    card.Attri_Para = {{12, 3000}, {21, 900}};
    EXPECT_EQ(cardLevelAfter(tables, card, 0, 0), 1);
    EXPECT_EQ(cardLevelAfter(tables, card, 3, 2), 5) << "as far as its grade allows";
    for (const int level : {0, 21})
        EXPECT_THAT(cardAttributes(tables, card, level), card.Attri_Para);
    EXPECT_THAT(cardAttributes(tables, card, 1),
                ElementsAre(AttrAmount{12, 4800}, AttrAmount{21, 1440}));
    card.Grade = 7;
    EXPECT_EQ(getCardMaxLv(tables, card), 10) << "no limit given";
}

TEST(GrowthRules, StarsAndQualityStepsAreFoundByWhoGrows) {
    Tables tables;
    tables.put<BaoBao_Rising_StarRow>({{150001006, {200, 2000000}}, {150001007, {0, 0}}});
    EXPECT_EQ(starCost(tables, 10, 6), (StarCost{200, 2000000}));
    EXPECT_EQ(starCost(tables, 10, 7), StarCost{});
    EXPECT_EQ(starCost(tables, 99, 1), StarCost{}) << "no row";

    tables.put<EvolveRow>(
        {{622213001, {{1, 4000}, {2, 3}}, {}}, {622213002, {{1, 9000}, {3, 5}}, {}}});
    EXPECT_EQ(evolveStep(tables, Grower::PET, Job::MAGE, 13, 0)->ID, 622213001);
    EXPECT_EQ(evolveStep(tables, Grower::LEADER, Job::MAGE, 13, 1), nullptr);
    EXPECT_THAT(evolveSpent(tables, Grower::PET, Job::MAGE, 13, 3),
                ElementsAre(ItemCount{1, 13000}, ItemCount{3, 5}, ItemCount{2, 3}));
}

TEST(InheritRules, FiveConditionsAwakenASlot) {
    InheritRow slot;
    slot.Target_1.rolelevel = 70;
    slot.Target_2.star = 6;
    slot.Target_3.pvprank = 50;
    slot.Target_4.getpet = {18, 2};
    slot.Target_5.parklv = 30;
    InheritStanding standing{70, 6, 51, 29, {18, 20, 16}};
    EXPECT_THAT(inheritConditions(slot, standing), ElementsAre(true, true, false, true, false));
    standing.aptitudes = {18, 16};
    standing.pvprank = 50;
    EXPECT_THAT(inheritConditions(slot, standing), ElementsAre(true, true, true, false, false));
    standing.pvprank = 0;
    EXPECT_FALSE(inheritConditions(slot, standing)[2]) << "never on the ladder";
}

TEST(InheritRules, TenEnchantsAreAsManyAsTheMaterialsAllow) {
    Inherit_UpgradeRow way;
    way.ITEM = {{1, 4}, {2, 10}};
    const auto times = [&](int64_t first, int64_t second) {
        return enchantTimes(way, [&](int64_t item) { return item == 1 ? first : second; });
    };
    EXPECT_EQ(times(7, 1000), 1);
    EXPECT_EQ(times(400, 30), 3);
    EXPECT_EQ(times(400, 1000), 10);
    EXPECT_EQ(times(3, 1000), 10) << "asked for ten, and refused for want of materials";
}

TEST(SummonRules, TheLaterOfTwoOffersIsTold) {
    Tables tables;
    SummonRow early;
    early.ID = 1;
    early.Type = 2;
    early.Start_Time = 2026010100;
    early.End_Time = 2026030100;
    SummonRow late = early;
    late.ID = 2;
    late.Start_Time = 2026020100;
    tables.put<SummonRow>({early, late});
    EXPECT_EQ(getSummonSaleInfo(tables, 2, {2026, 1, 1})->ID, 1);
    EXPECT_EQ(getSummonSaleInfo(tables, 2, {2026, 2, 1, 12})->ID, 2);
    EXPECT_EQ(getSummonSaleInfo(tables, 2, {2026, 3, 1}), nullptr);
    EXPECT_EQ(getSummonSaleInfo(tables, 3, {2026, 2, 1, 12}), nullptr);
}
