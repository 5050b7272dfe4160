/*
 * Checks the numbers of the influence mode: bonuses and output of mines, plunder, prices beyond
 * the free tries, and the order of the stages. The fixture fills the linked tables once for each
 * test, so rows that one test adds do not reach another. Several expectations combine values from
 * more than one table, and changing a fixture row can therefore move results in tests that do not
 * name it.
 */
#include <gmock/gmock.h>

#include "app/config/influence/InfluenceRules.h"
#include "app/config/influence/Influence_Buff.h"
#include "app/config/influence/Influence_Buy.h"
#include "app/config/influence/Influence_Mine.h"
#include "app/config/influence/Influence_Openbox.h"
#include "app/config/influence/Influence_Upgrade.h"

using namespace game;

namespace {

struct Influence : testing::Test {
    Influence() {
        tables.put<Influence_WorldRow>(
            {{1, 1, 10}, {2, 1, 3}, {3, 1, 20}, {4, 1, 2}, {6, 2, 50}, {7, 2, 30}});
        tables.put<Influence_UpgradeRow>(
            {{.ID = 1, .Feature1 = 2, .Feature2 = 50, .Feature3 = 4}, {.ID = 2}, {.ID = 3}});
        // The first group is chosen by the number of own mines, the second by the number of
        // rivals' mines; the last value is a percentage in which 100 means no change.
        tables.put<Influence_BuffRow>(
            {{1, 1, 1, 100}, {2, 1, 2, 110}, {3, 1, 3, 120}, {4, 2, 1, 75}, {5, 2, 2, 50}});
        tables.put<Influence_MineRow>({{.Mine_ID = 860010001, .Stage_ID = 870030001}});
        // The inner braces fill the nested stage part, since named and positional initializers
        // cannot be mixed in one list.
        tables.put<Stage_InfluenceRow>({
            {{.Stage_ID = 870010001, .Follow_Stage_ID = 870010002}, 5, 1, 1},
            {{.Stage_ID = 870010002}, 7, 1, 1},
            {{.Stage_ID = 870030001}, 100, 1, 0},
        });
    }
    Tables tables;
};

}  // namespace

// As soon as rivals hold a mine, their row decides and the own count no longer helps: two own
// mines alone give 110 - 100 = 10, but with one rival the result is 75 - 100 = -25.
TEST_F(Influence, WorldMinesYieldByWhoHoldsThem) {
    struct {
        int own, rivals, bonus;
    } const cases[] = {{1, 0, 0}, {2, 0, 10}, {3, 0, 20}, {2, 1, -25}, {1, 2, -50}};
    for (const auto& c : cases)
        EXPECT_EQ(worldMineBonus(tables, c.own, c.rivals), c.bonus) << c.own << " " << c.rivals;
}

TEST_F(Influence, TheOutputCountsTheFactionTheDayAndTheMines) {
    // The mine row leads to stage 870030001, whose 100 counts six times.
    EXPECT_EQ(heldMineOutput(tables, 860010001, 1, 0, 0), 600);
    EXPECT_EQ(heldMineOutput(tables, 860010001, 3, 0, 0), 624);
    EXPECT_DOUBLE_EQ(heldMineOutput(tables, 860010001, 2, 3, 10), 792);
    // The sum is 60, six times the 5 + 7 of the two stages, and the 600 of the mines: 60 + 72 +
    // 600 = 732.
    EXPECT_EQ(totalOutput(tables, 60, 2, {870010001, 870010002}, 600), 732);
    EXPECT_EQ(totalOutput(tables, 60, 1, {}, 0), 72);
}

// One attack is changed step by step, so the order of the checks matters. The base is 10 percent
// of 1000, which is 100. The later changes are added before they are applied, making -10 percent
// and 90 ore; multiplied one by one they would give 71.5.
TEST_F(Influence, PlunderDependsOnStrengthAndDay) {
    PlunderCase attack{.stock = 1000, .basePercent = 10, .faction = 2};
    EXPECT_EQ(plunder(tables, attack).ore, 100);
    EXPECT_EQ(plunder(tables, attack).extra, 50);
    attack.levelLead = 10;
    attack.sunday = attack.targetLeads = true;
    attack.ruleOfTheDay = 1;
    EXPECT_EQ(plunder(tables, attack).ore, 90) << "10 - 50 + 30 percent";
    attack.faction = 1;
    EXPECT_EQ(plunder(tables, attack).extra, 0);
}

// The first number is compared with the free tries: 5 of 5 is the first paid attack, 6 the second.
// Past the last listed price there is no value at all, which differs from the 0 of a free box.
TEST_F(Influence, AttacksAndBoxesBeyondTheFreeOnesCostDiamonds) {
    tables.put<Influence_BuyRow>({{1, 50}, {2, 60}});
    tables.put<Influence_OpenboxRow>({{1, 10}, {2, 15}});
    EXPECT_EQ(attackPrice(tables, 5, 5), 50);
    EXPECT_EQ(attackPrice(tables, 6, 5), 60);
    EXPECT_EQ(attackPrice(tables, 7, 5), std::nullopt);
    EXPECT_EQ(boxPrice(tables, 2, 3), 0);
    EXPECT_EQ(boxPrice(tables, 3, 3), 10);
    EXPECT_EQ(boxPrice(tables, 5, 3), std::nullopt);
}

TEST_F(Influence, TheTrackGoesOnToTheNextKey) {
    EXPECT_EQ(influenceTrack(tables).size(), 2u);
    EXPECT_EQ(nextTrackStage(tables, 0), 870010001);
    // The key after the last stage is returned although the table has no such row, so a caller
    // must not take it for an existing stage.
    EXPECT_EQ(nextTrackStage(tables, 870010002), 870010003);
    EXPECT_EQ(topFactionLevel(tables), 2);
}
