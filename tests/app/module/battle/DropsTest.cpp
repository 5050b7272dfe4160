/*
 * Checks how loot is handed out to enemies and how its boxes travel. BattleDropHandler shares the
 * cells out among the monsters in its constructor; a dying monster then sends a drop event, which
 * the test passes on to createDrop, and the boxes report to the counters as they arrive.
 * ShowBoxManager is tested apart, with boxes that lie still until they are collected.
 */
#include "FieldFixture.h"
#include "app/config/goods/Item.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/goods/equip/Equip.h"
#include "app/module/battle/drops/BattleDropHandler.h"
#include "app/module/battle/drops/ShowBoxManager.h"
#include "app/module/battle/fighters/BattleMonster.h"

using namespace game;
using namespace game::battle;
using engine::Vec2;
using testing::ElementsAre;

namespace {

class Drops : public OnTheField {
protected:
    // Slots count from 1 and the bosses come first: with 2 bosses and 3 others, slots 1 and 2 are
    // bosses and guids run from 201 to 205. The units are not added to bout.roles.
    MonCache enemies(int bosses, int others) {
        MonCache cache;
        for (int slot = 1; slot <= bosses + others; ++slot) {
            auto data = unit(200 + slot);
            data.isBoss = slot <= bosses;
            cache[slot] = BattleElementsFactory::createElement(bout.field, data);
        }
        return cache;
    }
    // Gives the ID of the first row with this grade. Such a row must exist, as the search result
    // is used unchecked.
    template <class Row>
    static int64_t ofGrade(int Row::*column, int grade) {
        const auto rows = ixo.data->all<Row>().rows();
        return std::ranges::find(rows, grade, column)->ID;
    }
};

}  // namespace

TEST_F(Drops, SharedOnesGoToBossesOrTheOthersByHowManyThereAre) {
    const struct {
        int bosses, others;
        size_t withBosses, withOthers;
    } CASES[] = {{1, 5, 7, 3},  {1, 2, 10, 0}, {3, 4, 10, 0},
                 {2, 3, 0, 10}, {0, 4, 0, 10}, {2, 0, 0, 0}};
    // These ten cells name no unit, unlike the PET cells of the next test. With 1 boss and 5
    // others they split 7 to 3; with 2 bosses and nobody else, nothing is carried.
    const std::vector<DropCell> cells(10, {.items = {{ITEM_COIN_ID, 5}}});
    for (const auto& each : CASES) {
        const MonCache cache = enemies(each.bosses, each.others);
        // The temporary is enough here, since the sharing out is done by construction alone.
        BattleDropHandler(bout.field, cells, cache);
        size_t carried[2] = {};
        for (const auto& [key, role] : cache)
            carried[role->data().isBoss] += dynamic_cast<BattleMonster&>(*role).drops.size();
        EXPECT_EQ(carried[true], each.withBosses) << each.bosses << " and " << each.others;
        EXPECT_EQ(carried[false], each.withOthers) << each.bosses << " and " << each.others;
    }
}

TEST_F(Drops, AFallingEnemysBoxesHopOutAndFlyToTheirCounters) {
    constexpr int64_t UNKNOWN = 169999999;
    bout.scrollTo(300);
    BattleBaseRole& enemy = add(201);
    const std::vector<DropCell> cells = {{PET, {{UNKNOWN, 1}}},
                                         {PET,
                                          {{ITEM_COIN_ID, 900},
                                           {ofGrade(&ItemRow::GRADE, 4), 1},
                                           {ofGrade(&EquipRow::Quality, 5), 1},
                                           {180000001, 1},
                                           {UNKNOWN, 1}}}};
    // The listener below holds this by reference, so it has to outlive the frames in which boxes
    // are created.
    const BattleDropHandler handler(bout.field, cells, {{1, bout.field.roleOf(201)}});
    ixo.evt->regist(bout.root.get(), BATTLE_DROP_EVENT,
                    [&](const Drop& drop) { handler.createDrop(drop); });
    const auto& counted = record(BATTLE_DROP_GET_EVENT);
    // Has to be announced before the enemy dies, because the unknown item is logged while its drop
    // is handled.
    expectLogged("no drop:169999999");
    enemy.hpChange({.delta = -1000});
    enemy.dead();
    wait(0.25s);
    // The boxes come out one after another: two after 0.25 s, all four by 1.75 s. The unknown
    // items yield none.
    EXPECT_EQ(all("box").size(), 2u);
    wait(1.5s);
    ASSERT_EQ(all("box").size(), 4u);
    // Holding the node keeps it alive after it has left the tree, so its last position can still
    // be compared with the counter's.
    const engine::NodePtr coins = all("box").front()->shared_from_this();
    EXPECT_NEAR(coins->position().y, 150, 0.01);
    EXPECT_FALSE(all("flipbook", *coins).empty());
    wait(0.4s);
    EXPECT_TRUE(counted.empty());
    wait(0.5s);
    EXPECT_THAT(counted, ElementsAre(COIN_BOX, FINE_BOX, RARE_BOX, PLAIN_BOX));
    EXPECT_LT((coins->position() - bout.root->get("nod_coin").position()).length(), 0.01);
    EXPECT_TRUE(all("box").empty());
}

TEST_F(Drops, ACatsBoxesWaitUntilTheyAreCollected) {
    ShowBoxManager boxes(bout.field, bout.roles);
    const auto& counted = record(BATTLE_DROP_GET_EVENT);
    // Collecting with nothing there must not affect the boxes added later, which still wait for
    // the second call.
    boxes.getBox();
    BattleBaseRole& cat = add(201);
    const Vec2 origin = cat.position();
    boxes.addBox();
    cat.updatePos(50);
    boxes.addBox(GEM_BOX);
    // The second box appears where the cat first stood, although updatePos was called in between.
    EXPECT_EQ(all("box").back()->position(), origin);
    wait(3s);
    EXPECT_EQ(all("box").size(), 2u);
    boxes.getBox();
    wait(0.5s);
    EXPECT_TRUE(all("box").empty());
    // Boxes collected this way leave the field without sending the counter event.
    EXPECT_TRUE(counted.empty());
}
