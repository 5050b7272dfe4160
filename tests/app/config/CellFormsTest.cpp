/*
 * Pins down how the text of a table cell becomes a typed value, above all where one column is
 * written in several ways. Each test hands a literal cell to READ, which looks up the column in
 * the description of its row type, lets that column's reader fill a fresh row, and gives back the
 * one member. No table file is opened, so a failure points at the reader of that column.
 */
#include <gmock/gmock.h>

#include "app/config/Const.h"
#include "app/config/activity/ActivityOffers.h"
#include "app/config/activity/Activity_Qiang.h"
#include "app/config/battle/Buff.h"
#include "app/config/battle/Monster.h"
#include "app/config/battle/Skill.h"
#include "app/config/campaign/Stage.h"
#include "app/config/goods/Item.h"
#include "app/config/store/Recharge.h"
#include "app/config/store/VIP.h"
#include "app/config/story/NPC.h"
#include "app/config/table/TableType.h"
#include "app/config/table/Tables.h"
#include "app/config/town/Achievement.h"

using namespace game;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

/// What the reader makes of one cell.
template <class Value, class Row>
Value read(Value Row::*member, const char* column, const char* cell) {
    // Starts with the defaults of its type. What the cell does not mention keeps them, and so does
    // the whole member if no column has the name.
    Row row;
    for (const Column& each : tableType<Row>().columns)
        if (each.name == std::string_view(column)) each.type->read(cell, each.in(&row));
    return row.*member;
}
// Uses one word both as the member and as the column's name, so the two cannot drift apart.
#define READ(Row, column, cell) read(&Row::column, #column, cell)

}  // namespace

TEST(CellForms, OfAListInPlaceOfANumberTheFirstCounts) {
    EXPECT_EQ(READ(MonsterRow, Att_SP, "[3000, 2500]"), 3000);
    EXPECT_EQ(READ(MonsterRow, Att_SP, "3000"), 3000);
    EXPECT_EQ(READ(SkillRow, Combo_Time, "[250, 1]"), 250);
    EXPECT_EQ(READ(StageRow, Open_Con, R"({"level": [30, 1]})").level, 30);
    // The first number of each inner list counts. The empty list still takes up its place, so the
    // 2 stays at index 2.
    EXPECT_EQ(READ(StageRow, Blood, "[[0], [], [2, 1]]").at(2), 2);
    EXPECT_EQ(READ(TaskRow, NOTE_1, R"({"des": [100068001, 7]})").des, 100068001);
}

TEST(CellForms, ABuffHasEffectsOrNamesItsMembers) {
    EXPECT_EQ(READ(BuffRow, Sub_Type, "3").group, 3);
    EXPECT_EQ(READ(BuffRow, Sub_Type, "[5, -1]").limit, -1);
    // A pair is an effect, its kind followed by its amount, whereas the bare numbers further down
    // are ids of member buffs and leave the kind at 0.
    const auto effects = READ(BuffRow, Value_Eff, "[[14, [50, 20]]]");
    EXPECT_EQ(effects.at(0).kind, 14);
    EXPECT_EQ(effects[0].amount, (Amount{50, 20}));
    const auto members = READ(BuffRow, Value_Eff, "[31300001, 31300004]");
    EXPECT_EQ(members.at(1).member, 31300004);
    EXPECT_EQ(members[1].kind, 0) << "no effect";
}

TEST(CellForms, TextsForTheGainOfASkillMayBeWords) {
    const auto texts = READ(SkillRow, Upgrade_Dsr, R"([[100025011, "Heals {1} more"], [0, 0]])");
    EXPECT_EQ(texts[0][0].id, 100025011);
    // A number fills the id and a string fills the words. The 0 in the second pair leaves both
    // without content.
    EXPECT_EQ(texts[0][1].words, "Heals {1} more");
    EXPECT_EQ(texts[1][0].id, 0);
    EXPECT_EQ(texts[1][0].words, "");
}

TEST(CellForms, AnItemMayComeFromWhatThisClientDoesNotKnow) {
    // Keys that are not known lose their names but not their values: the list under one and the
    // bare number under the other end up in a single list, in the order written.
    const Sources get = READ(ItemRow, GET, R"({"moon": [1, 2], "func": [580000016], "sea": 3})");
    EXPECT_THAT(get.unknown, ElementsAre(1, 2, 3));
    EXPECT_THAT(get.func, ElementsAre(580000016));
}

TEST(CellForms, AnItemsContentsStandBehindItsCode) {
    // The first element is the code and each pair after it an item with its count. A code may also
    // stand alone, with or without brackets.
    const ItemFunction choice = READ(ItemRow, FUNCTION, "[5, [160090002, 60], [160090011, 1]]");
    EXPECT_EQ(choice.code, ItemFunction::PICK_ONE);
    EXPECT_THAT(choice.contents, ElementsAre(ItemCount{160090002, 60}, ItemCount{160090011, 1}));
    EXPECT_EQ(READ(ItemRow, FUNCTION, "[4]").code, ItemFunction::SHOW_BOX);
    EXPECT_EQ(READ(ItemRow, FUNCTION, "0").code, ItemFunction::NONE);
}

TEST(CellForms, ARebirthMayNeedSeveralThingsOfAKind) {
    // One entry can become several needs: [2, [5, 6]] gives two of kind 2 with a count of 0, while
    // kind 5 lists pairs that bring their own counts.
    const auto needs =
        READ(Const, REINCARNAT_LIMIT, "[[1, 100], [2, [5, 6]], [5, [[164010047, 3], [7, 1]]]]");
    std::vector<std::array<int64_t, 3>> found;
    for (const RebirthNeed& need : needs) found.push_back({need.kind, need.value, need.count});
    using Need = std::array<int64_t, 3>;
    EXPECT_THAT(found, ElementsAre(Need{1, 100, 0}, Need{2, 5, 0}, Need{2, 6, 0},
                                   Need{5, 164010047, 3}, Need{5, 7, 1}));
    // Kind 5 wants a list of pairs even for a single item; a bare pair is an error and is not
    // taken for two items.
    EXPECT_ANY_THROW(READ(Const, REINCARNAT_LIMIT, "[[5, [164010047, 3]]]"));
}

TEST(CellForms, AStageShowsItemsWithOrWithoutCounts) {
    // An item written without a count gets the default of ItemCount. A lone 0 means no items, not
    // an item with id 0.
    EXPECT_THAT(READ(StageRow, Show_Drop, "163400004"), ElementsAre(ItemCount{163400004}));
    EXPECT_THAT(READ(StageRow, Show_Drop, "[163400004, 164400004]"),
                ElementsAre(ItemCount{163400004}, ItemCount{164400004}));
    EXPECT_THAT(READ(StageRow, Show_Drop, "[[163400004, 2]]"),
                ElementsAre(ItemCount{163400004, 2}));
    EXPECT_THAT(READ(StageRow, Show_Drop, "0"), IsEmpty());
}

TEST(CellForms, AListMayStandWithoutItsBrackets) {
    EXPECT_THAT(READ(Activity_RechargeRow, RechargeID, "67090003,67100003"),
                ElementsAre(67090003, 67100003));
    // The type of the column decides what a comma parts: above it was two ids in a list, here it
    // is one item and its count.
    EXPECT_EQ(READ(VIP_GIFTRow, Good_Item, "163010008,5"), (ItemCount{163010008, 5}));
    const auto alone = READ(Activity_QiangRow, Show_Hero, "10090002");
    // Ends the test if the list is empty, before its first element is read.
    ASSERT_EQ(alone.size(), 1u);
    EXPECT_EQ(alone[0].id, 10090002);
}

TEST(CellForms, WhatIsWrittenTakesThePlaceOfWhatHoldsOtherwise) {
    // A list that is given replaces the default one and is not added to it. In the next line only
    // the interval is given, so the acts remain 1, 3 and 6.
    EXPECT_THAT(READ(NPCRow, RandAction, R"({"acts": [1]})")->acts, ElementsAre(1));
    EXPECT_THAT(READ(NPCRow, RandAction, R"({"interval": 9})")->acts, ElementsAre(1, 3, 6));
}

TEST(CellForms, ZeroIsNoText) {
    EXPECT_EQ(READ(StageRow, BGM, "0"), "");
    EXPECT_EQ(READ(StageRow, BGM, "Boss"), "Boss");
    EXPECT_EQ(READ(RechargeRow, And_Product, "0"), "");
    // A 0 inside the list becomes an empty text and keeps its place, so the third voice stays
    // third.
    EXPECT_THAT(READ(SkillRow, Voice, R"([0, 0, "hit6-3.mp3"])"),
                ElementsAre("", "", "hit6-3.mp3"));
}

TEST(CellForms, OnlyAListLetsATownsmanSpeakUnasked) {
    // The third number is the longest pause. A bare number leaves the optional empty.
    EXPECT_EQ(READ(NPCRow, Talk_Para, "[1, 5, 9]")->maxPause, 9);
    EXPECT_FALSE(READ(NPCRow, Talk_Para, "7"));
}

TEST(CellForms, ConditionsStandInAListOrARecord) {
    // The type decides where the number goes, to the id for a stage and to num for a level. Both
    // ways of writing must give the same targets in the same order.
    const TaskTarget stage{.type = "stage", .id = 50030004}, level{.type = "rolelevel", .num = 8};
    for (const char* cell : {R"([{"stage": [50030004]}, {"rolelevel": [8]}])",
                             R"({"stage": 50030004, "rolelevel": 8})"})
        EXPECT_THAT(READ(AchievementRow, Para, cell), ElementsAre(stage, level)) << cell;
    EXPECT_THAT(READ(AchievementRow, Para, "{}"), IsEmpty());
}
