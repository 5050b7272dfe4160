/*
 * Checks the chain through which a prize is drawn: a lottery names pools, a pool names drops or
 * characters, and a drop names an item, a piece of equipment or a card. lotteryChecks tests the
 * chain itself, with checkList taking the flat LOTTERY_LIST apart. linkChecks tests from outside,
 * mostly through checkLinks, that the tables which hand out prizes point at lotteries that exist.
 */
#include <numeric>

#include "app/config/activity/ActivityExchange.h"
#include "app/config/activity/ActivityOffers.h"
#include "app/config/activity/Activity_Qiang.h"
#include "app/config/arena/Sprobot.h"
#include "app/config/campaign/Stage.h"
#include "app/config/challenge/Team_War.h"
#include "app/config/goods/Item.h"
#include "app/config/goods/Lottery.h"
#include "app/config/goods/ModeShop.h"
#include "app/config/goods/equip/Card.h"
#include "app/config/goods/equip/Equip.h"
#include "app/config/heroes/Character.h"
#include "tools/tables/Check.h"

using namespace game;

namespace {

void checkList(const Check::At& at, const LotteryRow& row) {
    const std::vector<int64_t>& list = row.LOTTERY_LIST;
    // The flat list holds pairs for IN_TURN, a pool and its turn, and triples for the other types,
    // a pool, a number of draws and a percent.
    const size_t stride = row.LOTTERY_TYPE == LotteryRow::IN_TURN ? 2 : 3;
    at.holds(list.size() % stride == 0, "LOTTERY_LIST", "the last entry is cut short");
    int64_t percents = 0;
    // Stops before an entry that is cut short, which the check above has reported, so nothing past
    // the end is read.
    for (size_t i = 0; i + stride <= list.size(); i += stride) {
        at.refers<Lottery_PoolRow>("LOTTERY_LIST", list[i]);
        percents += list[i + stride - 1];
    }
    // The percents have to share out 100 only where a single entry is drawn. For IN_TURN the sum
    // is of turns and goes unused. An empty list passes, so a lottery can be kept with nothing in
    // it.
    if (row.LOTTERY_TYPE == LotteryRow::ONE_OF && !list.empty())
        at.holds(percents == 100, "LOTTERY_LIST", "the percents don't add up to 100");
}

const CheckGroup lotteryChecks([](Check& check) {
    for (const DropRow& row : check.rows<DropRow>()) {
        const auto at = check.at(row);
        at.refers<ItemRow, EquipRow, CardRow>("DROP_ITEM", row.DROP_ITEM);
        // A list of 70 and 30 passes. An empty one adds up to 0 and is reported too.
        at.holds(std::reduce(row.DROP_PROBABILITY.begin(), row.DROP_PROBABILITY.end()) == 100,
                 "DROP_PROBABILITY", "the percents don't add up to 100");
    }
    for (const Lottery_PoolRow& row : check.rows<Lottery_PoolRow>()) {
        const auto at = check.at(row);
        at.refers<DropRow, CharacterRow>("BOX_SORT", row.BOX_SORT);
        at.holds(!row.BOX_SORT.empty(), "BOX_SORT", "nothing to draw");
        for (const Weighted& entry : row.BOX_SORT)
            at.holds(entry.weight > 0, "BOX_SORT", "a weight of 0");
    }
    for (const LotteryRow& row : check.rows<LotteryRow>()) checkList(check.at(row), row);
    for (const HotPointRow& row : check.rows<HotPointRow>()) {
        check.at(row).refers<Lottery_PoolRow>("Hot_Pool", row.Hot_Pool);
        check.at(row).refers<CharacterRow>("Show_Hero", row.Show_Hero);
    }
});

// Owner is deduced from the member pointer, apart from Row, because Drop belongs to StageRow while
// Row may be a type derived from it.
template <class Row, class Ids, class Owner>
void checkLinks(Check& check, const char* column, Ids Owner::*ids) {
    for (const Row& row : check.rows<Row>())
        check.at(row).template refers<LotteryRow>(column, row.*ids);
}

// Serves any row type that has these six columns. Free_Pool and TenPick_Pool name lotteries in
// spite of their names, while Limit_Pool and HotPoint name pools directly.
template <class Row>
void checkRanking(Check& check) {
    checkLinks<Row>(check, "Free_Pool", &Row::Free_Pool);
    checkLinks<Row>(check, "TenPick_Pool", &Row::TenPick_Pool);
    for (const Row& row : check.rows<Row>()) {
        const Check::At at = check.at(row);
        at.refers<Lottery_PoolRow>("Limit_Pool", row.Limit_Pool);
        at.refers<Lottery_PoolRow>("HotPoint", row.HotPoint);
        at.refers<StageRow>("Play_Stage", row.Play_Stage);
        at.refers<CharacterRow>("Show_Hero", row.Show_Hero);
    }
}

const CheckGroup linkChecks([](Check& check) {
    checkLinks<StageRow>(check, "Drop", &StageRow::Drop);
    checkLinks<Stage_YijiRow>(check, "Drop", &StageRow::Drop);
    checkLinks<Stage_ghRow>(check, "Drop", &StageRow::Drop);
    checkLinks<Stage_LeyuanRow>(check, "Drop", &StageRow::Drop);
    checkLinks<Stage_CatlabRow>(check, "Drop", &StageRow::Drop);
    checkLinks<Tower_DropRow>(check, "LOTTERY_ID", &Tower_DropRow::LOTTERY_ID);
    checkLinks<Team_WarRow>(check, "Reward", &Team_WarRow::Reward);
    checkLinks<Team_WarRow>(check, "Reward_Lose", &Team_WarRow::Reward_Lose);
    checkLinks<Team_WarRow>(check, "Reward_h", &Team_WarRow::Reward_h);
    checkLinks<SprobotRow>(check, "LOOT", &SprobotRow::LOOT);
    checkLinks<Activity_DuiPoolRow>(check, "Stam_6", &Activity_DuiPoolRow::Stam_6);
    checkLinks<Activity_DuiPoolRow>(check, "Stam_12", &Activity_DuiPoolRow::Stam_12);
    checkRanking<Activity_QiangRow>(check);
    checkRanking<Activity_KF_QiangRow>(check);
    for (const Secret_TreasuryRow& row : check.rows<Secret_TreasuryRow>())
        check.at(row).refers<LotteryRow>("Reward", row.Reward.lottery);
    // The three lists run side by side: Times of 1 and 10 need two costs and two lists of
    // lotteries, or one of the openings would lack a price or a prize.
    for (const Tower_DropRow& row : check.rows<Tower_DropRow>())
        check.at(row).holds(
            row.Cost.size() == row.Times.size() && row.LOTTERY_ID.size() == row.Times.size(),
            "LOTTERY_ID", "a price and lotteries for each of Times");
});

}  // namespace
