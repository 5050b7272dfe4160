/*
 * Checks how items from the bag are opened. There are two requests: item.use for things that give
 * what they hold, and item.useselect for those where the player picks one thing or set. An item
 * meant for one is refused by the other. Every test starts with three of each item, so a refusal
 * shows in the count that remains and a success in what was gained.
 */
#include "app/config/goods/ItemIds.h"
#include "app/config/goods/ItemRules.h"
#include "proto/bag.pb.h"
#include "server/Served.h"
#include "server/game/Trade.h"
#include "server/game/roles/RaisedRoles.h"

namespace server {
namespace {

constexpr int64_t PURSE = 164010028, BOX = 164010402, SET_BOX = 163010063, CHOICE = 167100002;

class UsingItems : public Served {
protected:
    UsingItems() {
        setLevel(ann, 30);
        for (const int64_t id : {PURSE, BOX, SET_BOX, CHOICE}) Trade(ann).give(id, 3);
    }

    bool use(int64_t id, int64_t count) {
        pb::ItemUseReq req;
        *req.add_items() = withId<pb::Item>(id);
        req.mutable_items(0)->set_num(count);
        return ask<pb::ItemUseResp>(session, "item.use", req).result() == "OK";
    }
    // The index counts from 1 while the tables count from 0, so index 2 means contents[1] or
    // Open_List[1].
    bool choose(int64_t id, int index, int64_t count = 1) {
        pb::ItemUseSelectReq req;
        req.set_item_id(id);
        req.set_select_idx(index);
        req.set_num(count);
        return ask<pb::ItemUseSelectResp>(session, "item.useselect", req).result() == "OK";
    }
    int64_t has(int64_t id) { return Trade(ann).has(id); }
    const game::Show_BoxRow& box(int64_t id) { return *world.tables.find<game::Show_BoxRow>(id); }
};

TEST_F(UsingItems, PackagesAndBoxesGiveWhatTheyShow) {
    const int64_t coins = has(game::ITEM_COIN_ID);
    EXPECT_TRUE(use(PURSE, 2));
    // Two purses of 50,000 coins each.
    EXPECT_EQ(has(game::ITEM_COIN_ID), coins + 100'000);
    EXPECT_EQ(has(PURSE), 1);

    // Each box gives one thing out of those for level 30. Which one is left to chance, so only the
    // total over all possible things is certain.
    EXPECT_TRUE(use(BOX, 3));
    int64_t found = 0;
    for (const int64_t id : game::boxContents(box(BOX), 30)->items) found += has(id);
    EXPECT_EQ(found, 3);
}

TEST_F(UsingItems, AChoiceGivesTheChosenThingOrSet) {
    const game::ItemCount second = world.tables.find<game::ItemRow>(CHOICE)->FUNCTION.contents[1];
    EXPECT_TRUE(choose(CHOICE, 2, 3));
    EXPECT_EQ(has(second.id), 3 * second.count);

    // Here the choice is a whole set, and two boxes give each of its things twice.
    EXPECT_TRUE(choose(SET_BOX, 2, 2));
    for (const int64_t id : box(SET_BOX).Open_List[1].items) EXPECT_EQ(has(id), 2);
}

TEST_F(UsingItems, WhatIsRefusedStaysInTheBag) {
    // More than she has, then a negative count, then a coin, which can't be used. After them come
    // items sent by the wrong request and indexes outside the choice.
    EXPECT_FALSE(use(PURSE, 4));
    EXPECT_FALSE(use(PURSE, -1));
    EXPECT_FALSE(use(game::ITEM_COIN_ID, 1));
    EXPECT_FALSE(use(CHOICE, 1));
    EXPECT_FALSE(use(SET_BOX, 1));
    EXPECT_FALSE(choose(PURSE, 1));
    EXPECT_FALSE(choose(CHOICE, 0));
    EXPECT_FALSE(choose(CHOICE, 4));
    EXPECT_FALSE(choose(SET_BOX, 1));  // the leader has outgrown that set
    for (const int64_t id : {PURSE, SET_BOX, CHOICE}) EXPECT_EQ(has(id), 3);
    // She really owns that many, so the refusal is due to the size of the count and not to a lack
    // of boxes.
    Trade(ann).give(BOX, 2'000'000'000);
    EXPECT_FALSE(use(BOX, 2'000'000'000)) << "everybody would wait for minutes";
}

}  // namespace
}  // namespace server
