// Drop, Lottery_Pool and Lottery, from what stages and chests promise; EggOdds does the summons.
#include <algorithm>

#include "app/config/Const.h"
#include "app/config/activity/ActivityExchange.h"
#include "app/config/arena/Sprobot.h"
#include "app/config/campaign/CampaignRules.h"
#include "app/config/campaign/Stage.h"
#include "app/config/challenge/Team_War.h"
#include "app/config/goods/Item.h"
#include "app/config/goods/ModeShop.h"
#include "tools/tables/Rows.h"
#include "tools/tables/goods/Lotteries.h"

using namespace game;

namespace {

// Stages

/// What a stage shows with a count is certain; the rest is the rarer the more it is worth.
int chanceOf(const Tables& tables, const StageRow& stage, const ItemCount& shown) {
    // Null for an id that isn't in the item table, which is no error here. That is why KIND and
    // C_ID are read only after a test.
    const ItemRow* item = tables.find<ItemRow>(shown.id);
    // Modes pay their own currencies by damage or by rank, and coins are the stage's Orun.
    if (item && item->KIND == ItemKind::COUNTER && (!shown.count || shown.id == ITEM_COIN_ID))
        return 0;
    // Comes after the test for counters, so coins are left out even when shown with a count,
    // whereas another currency with a count gets through and is certain. First-time stages are
    // sure to give the rest of what they show.
    if (shown.count > 0 || isFirstTime(stage.Stage_ID)) return SURE;
    if (!item) return 25;
    // An item with a C_ID, as the pieces of cards have, comes half as often as one without.
    return item->C_ID ? 35 : 70;
}

template <class Row>
void addStages(Lotteries& all) {
    for (const Row& stage : all.tables.all<Row>()) {
        std::vector<std::vector<Chance>> byLottery(stage.Drop.size());
        // Counts the prizes that have a chance; one with 0 percent takes up no lottery. With two
        // lotteries and four such prizes, the first gets one and the second the other three. If a
        // stage has such a prize but an empty Drop, at throws.
        size_t dealt = 0;
        for (const ItemCount& shown : stage.Show_Drop)
            if (const int percent = chanceOf(all.tables, stage, shown))
                byLottery.at(std::min(dealt++, byLottery.size() - 1))
                    .push_back({{shown.id, std::max<int64_t>(shown.count, 1)}, percent});
        // Runs over the lotteries and not the prizes, so a lottery that was dealt nothing is still
        // handed on, with an empty list.
        for (size_t i = 0; i < byLottery.size(); ++i) all.eachOf(stage.Drop[i], byLottery[i]);
    }
}

// Modes and activities

/// The last digit of a chest's lottery tells what it holds, the two before it the difficulty.
void addTowerChests(Lotteries& all) {
    for (const Tower_DropRow& chest : all.tables.all<Tower_DropRow>())
        for (const auto& opening : chest.LOTTERY_ID)
            for (const int64_t id : opening) {
                // An id that ends in 123 has n = 12 and the last digit 3, so it pays from the
                // third line: 14 of CRATE, one SCROLL_CHEST or 24 of ITEM_TALENT_ID.
                const int64_t n = id / 10 % 100;
                const Goods BY_DIGIT[] = {
                    {{ITEM_COIN_ID, 10'000 * n}},
                    {{WHETSTONE, 2 * n}, {THREAD, 2 * n}, {ITEM_TALENT_ID, n}, {CRATE, 1 + n / 3}},
                    {{CRATE, 2 + n}, {SCROLL_CHEST, 1}, {ITEM_TALENT_ID, 2 * n}},
                    {{EVERLIGHT_DUST, 5 * n}, {KNOT_OF_FATE, 1}, {SCROLL_CHEST, 2}}};
                // Digits 1 to 4 pick entries 0 to 3, and 5 starts over at 0. A digit of 0 gives
                // -1, which as a size_t leaves the remainder 3, so the index stays inside the
                // array.
                all.oneOf(id, BY_DIGIT[size_t(id % 10 - 1) % std::size(BY_DIGIT)]);
            }
}

void addGroupBattles(Lotteries& all) {
    for (const Team_WarRow& battle : all.tables.all<Team_WarRow>()) {
        const int n = battle.Difficult;
        // At Difficult 2 this is 4 green ore, and 2 blue with a chance of 60 percent; Reward_Lose
        // has 2 green and no blue.
        all.eachOf(battle.Reward, {{{GREEN_ORE, 2 + n}}, {{BLUE_ORE, n}, 60}});
        all.eachOf(battle.Reward_Lose, {{{GREEN_ORE, n}}});
        // Reward_h must have two places, as at throws otherwise. The first pays five times what
        // the second does.
        all.eachOf(battle.Reward_h.at(0), {{{ITEM_COIN_ID, 5'000 * n}}});
        all.eachOf(battle.Reward_h.at(1), {{{ITEM_COIN_ID, 1'000 * n}}});
    }
}

void addSmallGifts(Lotteries& all) {
    for (const SprobotRow& robot : all.tables.all<SprobotRow>()) {
        all.eachOf(robot.LOOT.at(0), {{{ITEM_DIAMOND_ID, robot.LEVEL}}});
        all.oneOf(robot.LOOT.at(1),
                  {{CRATE, robot.STAR}, {WHETSTONE, 3 * robot.STAR}, {THREAD, 3 * robot.STAR}});
    }
    for (const Activity_DuiPoolRow& shop : all.tables.all<Activity_DuiPoolRow>()) {
        // Show_Item needs at least two entries, the plain one first. Stam_12 then doubles Stam_6:
        // two plain things for one, and the fine one at 50 percent instead of 25.
        const int64_t plain = shop.Show_Item.at(0), fine = shop.Show_Item.at(1);
        all.eachOf(shop.Stam_6, {{{plain, 1}}, {{fine, 1}, 25}});
        all.eachOf(shop.Stam_12, {{{plain, 2}}, {{fine, 1}, 50}});
    }
    const Const& constants = all.tables.constants();
    // Listed by quality, because the loop uses quality - 1 as the index. The gifts grow with it:
    // 15'000 coins at quality 3 against 5'000 at 1.
    const int64_t gardenGifts[] = {constants.BAR_QUALITY_1_LOTTERY_ID,
                                   constants.BAR_QUALITY_2_LOTTERY_ID,
                                   constants.BAR_QUALITY_3_LOTTERY_ID};
    for (int quality = 1; quality <= 3; ++quality)
        all.oneOf(gardenGifts[quality - 1], {{ITEM_COIN_ID, 5'000 * quality},
                                             {PET_EXP_ID, 1'000 * quality},
                                             {ITEM_DIAMOND_ID, 5 * quality}});
}

Lotteries allLotteries(const Tables& tables) {
    // Runs in full for each of the three tables below. Pools name boxes and lotteries name pools
    // by id, so each run must hand out the same ids; no step may depend on chance or on an order
    // that changes between runs.
    Lotteries all(tables);
    addSummons(all);
    addTowerChests(all);
    addGroupBattles(all);
    addSmallGifts(all);
    addStages<StageRow>(all);
    addStages<Stage_YijiRow>(all);
    addStages<Stage_ghRow>(all);
    addStages<Stage_LeyuanRow>(all);
    addStages<Stage_CatlabRow>(all);
    // Boxes and pools lie in the order in which the steps above added them, so both are put in
    // order of id before they become rows.
    std::ranges::sort(all.boxes, {}, &DropRow::DROP_BOX_ID);
    std::ranges::sort(all.pools, {}, &Lottery_PoolRow::BOX_ID);
    return all;
}

const Maker dropTable("Drop",
                      [](const Tables& tables) { return tableOf(allLotteries(tables).boxes); });
const Maker pools("Lottery_Pool",
                  [](const Tables& tables) { return tableOf(allLotteries(tables).pools); });
const Maker lotteries("Lottery", [](const Tables& tables) {
    const Lotteries all = allLotteries(tables);
    std::vector<LotteryRow> rows;
    for (const auto& [id, row] : all.lotteries) rows.push_back(row);
    return tableOf(rows);
});

}  // namespace
