/*
 * Covers lookups around goods that choose by id, level, date or hour. Each test builds the few
 * rows it needs, so none depends on another. The expectations sit mostly at the edges: an id held
 * by two tables, the last level of a range, overlapping offers, and counts outside a list.
 */
#include <gmock/gmock.h>

#include "app/config/Const.h"
#include "app/config/TimeSpans.h"
#include "app/config/goods/ItemRules.h"
#include "app/config/goods/ShopRules.h"
#include "app/config/goods/SummonRules.h"
#include "app/config/goods/equip/CardRules.h"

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
    // Id 5 is in two tables, and the item's 3 wins over the equipment's 4.
    EXPECT_EQ(getItemConfig(tables, 5).quality(), 3);
    EXPECT_EQ(getItemConfig(tables, 6).quality(), 4);
    EXPECT_FALSE(getItemConfig(tables, 7));
    // A config that found nothing can still be asked for its name and answers 0.
    EXPECT_EQ(getItemConfig(tables, 7).name(), 0);
}

TEST(ItemRules, ABoxFollowsTheLeadersLevel) {
    // The first list gives the contents and the second the choices. Both ends of a level range
    // count, and the choices overlap at 11 and 12, so level 11 sees both and level 13 just the
    // second.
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
    // Pairs of grade and highest level; grade 6 stops at 5, where 3 + 2 + 1 would give 6.
    constants.CARD_Limit = {{5, 12}, {6, 5}};
    constants.CARD_LVL = {1, 1.6, 2.08};
    tables.put<Const>({constants});
    CardRow card;
    card.Grade = 6;
    card.Attri_Para = {{12, 3000}, {21, 900}};
    EXPECT_EQ(cardLevelAfter(tables, card, 0, 0), 1);
    EXPECT_EQ(cardLevelAfter(tables, card, 3, 2), 5) << "as far as its grade allows";
    // Level 0 multiplies by 1, and level 21 lies beyond the three factors and leaves the values as
    // they are. At level 1 the factor is 1.6, so 3000 becomes 4800.
    for (const int level : {0, 21})
        EXPECT_THAT(cardAttributes(tables, card, level), card.Attri_Para);
    EXPECT_THAT(cardAttributes(tables, card, 1),
                ElementsAre(AttrAmount{12, 4800}, AttrAmount{21, 1440}));
    card.Grade = 7;
    EXPECT_EQ(getCardMaxLv(tables, card), 10) << "no limit given";
}

TEST(SummonRules, TheLaterOfTwoOffersIsTold) {
    Tables tables;
    SummonRow early;
    early.ID = 1;
    early.Type = 2;
    // Times are written as year, month, day and hour in one number, so they sort as they read. On
    // 1 February at 12 both offers are open, and the one that began later is told.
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

TEST(ShopRules, GoodsChangeAtTheirHoursAndForRisingPrices) {
    // Hours are written as on a clock, so 2130 is half past nine in the evening and not 2130
    // minutes.
    const Shop_CurrencyRow shop{.Refresh_Consume = {20, 40}, .Refresh_Time = {900, 2130}};
    constexpr int64_t MORNING = 9 * HOUR, EVENING = 21 * HOUR + 30 * MINUTE;
    EXPECT_EQ(nextFreeRefresh(shop, 0), MORNING);
    // A refresh due at this very moment does not count as the next one. After the last of the day
    // comes the first of tomorrow, and without any hours the next midnight.
    EXPECT_EQ(nextFreeRefresh(shop, MORNING), EVENING);
    EXPECT_EQ(nextFreeRefresh(shop, EVENING), DAY + MORNING);
    EXPECT_EQ(nextFreeRefresh({}, MORNING), DAY);
    EXPECT_EQ(shopRefreshPrice(shop, 0), 20);
    // The count picks the price and is held within the list: -1 takes the first and 5 the last. An
    // empty list has no price at all, which differs from a price of 0.
    EXPECT_EQ(shopRefreshPrice(shop, -1), 20);
    EXPECT_EQ(shopRefreshPrice(shop, 5), 40);
    EXPECT_EQ(shopRefreshPrice({}, 0), std::nullopt);
}
