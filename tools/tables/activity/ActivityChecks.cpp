/*
 * Checks the activity tables against each other and against items, cards, pets and store products.
 * Most groups go row by row and test ranges and references. catalogueChecks asks whether an
 * activity of a listed kind has rows in the tables that serve it, reading them through their type
 * description instead of their C++ type. calendarChecks plays through a year to find two
 * activities of one kind running at once. The groups keep no state between them.
 */
#include <algorithm>
#include <map>

#include "app/config/activity/Activity.h"
#include "app/config/activity/ActivityExchange.h"
#include "app/config/activity/ActivityKinds.h"
#include "app/config/activity/ActivityOffers.h"
#include "app/config/activity/ActivityRewards.h"
#include "app/config/activity/ActivityRules.h"
#include "app/config/activity/Activity_Carnival.h"
#include "app/config/activity/Activity_PaiMing_Reward.h"
#include "app/config/activity/Activity_Qiang.h"
#include "app/config/activity/Format.h"
#include "app/config/goods/Item.h"
#include "app/config/goods/Summon.h"
#include "app/config/goods/equip/Card.h"
#include "app/config/heroes/Character.h"
#include "app/config/store/Recharge.h"
#include "tools/tables/Check.h"

using namespace game;

namespace {

// Serves two tables with the same columns; the word template before refers is needed because the
// type of at depends on Row.
template <class Row>
void checkCarnival(Check& check) {
    for (const Row& row : check.rows<Row>()) {
        const auto at = check.at(row);
        at.template refers<FormatRow>("TaskType", row.TaskType);
        at.holds(row.TabType >= 1 && row.TabType <= 22, "TabType", "not 1 to 22");
        at.holds(row.Days >= 0 && row.Days <= 5, "Days", "not 0 to 5");
    }
}

const CheckGroup exchangeChecks([](Check& check) {
    // A missing row and one with fewer than two props are the same fault, as the tab needs both
    // prices.
    const auto* hammer = check.rows<Activity_ChuiDuiRow>().find(Activity_ChuiDuiRow::ITEM);
    if (!hammer || hammer->props.size() < 2)
        check.fault("Activity_ChuiDui", std::to_string(Activity_ChuiDuiRow::ITEM), "props",
                    "the tab shows two prices");
    // Checked both ways: a row must name a known card, and each card of Grade 7 must have a row,
    // which is looked up by the card's ID.
    for (const Activity_CardDuiRow& row : check.rows<Activity_CardDuiRow>())
        check.at(row).refers<CardRow>("CardID", row.CardID);
    for (const CardRow& card : check.rows<CardRow>())
        if (card.Grade == 7) check.at(card).refers<Activity_CardDuiRow>("Grade", card.ID);
});

const CheckGroup activityChecks([](Check& check) {
    checkCarnival<Activity_CarnivalRow>(check);
    checkCarnival<Activity_Festival_CarnivalRow>(check);
    for (const ActivityRow& row : check.rows<ActivityRow>()) {
        const int kind = activityKind(row.Activity_ID);
        // Other kinds are skipped. For these two, each place from 1 to 10 is asked for by itself,
        // so a gap between bands is found too.
        if (kind != activity_kind::POWER_RANK && kind != activity_kind::RECHARGE_RANK) continue;
        for (int place = 1; place <= 10; ++place)
            if (rankingReward(check.tables, row.Activity_ID, place).empty())
                check.fault("Activity_PaiMing_Reward", std::to_string(row.Activity_ID), "Reward",
                            "nothing for place " + std::to_string(place));
    }
});

// Works for row types that have TaskType and Para; an empty Para would leave a goal without a
// number to reach.
template <class Row>
void checkGoals(Check& check) {
    for (const Row& row : check.rows<Row>()) {
        const Check::At at = check.at(row);
        at.refers<FormatRow>("TaskType", row.TaskType);
        at.holds(!row.Para.empty(), "Para", "nothing to reach");
    }
}

const CheckGroup rewardChecks([](Check& check) {
    checkGoals<Activity_GoalRow>(check);
    checkGoals<Activity_XiaoRow>(check);
    checkGoals<Activity_EdenRow>(check);
    checkGoals<Activity_SerialChargeRow>(check);
    for (const Activity_BeatPumoRow& row : check.rows<Activity_BeatPumoRow>())
        check.at(row).refers<ItemRow>("Show_Reward", row.Show_Reward);
});

/// The price on an offer is what the store charges.
void checkPrice(Check& check, const Check::At& at, int64_t product, double price) {
    // An unknown product is reported by refers alone; the !row test keeps the price from being
    // read through null. The comparison is exact, so both prices have to be the same double.
    const RechargeRow* row = check.rows<RechargeRow>().find(product);
    at.refers<RechargeRow>("Recharge_ID", product);
    at.holds(!row || row->Amount == price, "Price", "not that of its product");
}

const CheckGroup offerChecks([](Check& check) {
    for (const Activity_RechargeRow& row : check.rows<Activity_RechargeRow>())
        check.at(row).refers<RechargeRow>("RechargeID", row.RechargeID);
    for (const Activity_MultChargeRow& row : check.rows<Activity_MultChargeRow>())
        check.at(row).refers<RechargeRow>("Product_ID", row.Product_ID);
    for (const Activity_AllMultRechargeRow& row : check.rows<Activity_AllMultRechargeRow>())
        check.at(row).refers<RechargeRow>("Product_ID", row.Product_ID);
    for (const Activity_CashshopRow& row : check.rows<Activity_CashshopRow>())
        check.at(row).refers<Cash_ShopRow>("Content", row.Content);
    for (const Cash_ShopRow& row : check.rows<Cash_ShopRow>())
        checkPrice(check, check.at(row), row.Recharge_ID, row.Price);
    // This table keeps its price in hundredths: 1800 is compared as 18.
    for (const Secret_TreasuryRow& row : check.rows<Secret_TreasuryRow>())
        checkPrice(check, check.at(row), row.Recharge_ID, row.Price / 100.0);
    for (const Activity_STRow& row : check.rows<Activity_STRow>()) {
        check.at(row).refers<CharacterRow>("Cid", row.Cid);
        // summonType is sought in the Type column of Summon, not among its keys; one matching row
        // is enough.
        check.at(row).holds(
            !check.rows<SummonRow>().having<&SummonRow::Type>(row.summonType).empty(), "summonType",
            "no such Type in Summon");
    }
    for (const Activity_DuiPoolRow& row : check.rows<Activity_DuiPoolRow>())
        check.at(row).refers<ItemRow>("Show_Item", row.Show_Item);
});

/// The column by which a table names its activities.
struct Contents {
    int kind;
    const TableType& table;
    // Has to be a column that the table lists, and one that can be read as int64_t: names uses the
    // result of its search as it is.
    std::string_view column = "Activity_ID";
};

// Table and column are known only at run time, so rows are read through their description. The
// search stops at the first row that belongs to the activity; an empty table gives false.
bool names(const Tables& tables, const Contents& contents, int64_t activity) {
    const Column& column =
        *std::ranges::find(contents.table.columns, contents.column, &Column::name);
    const AnyTable& rows = tables.all(contents.table);
    for (size_t i = 0; i < rows.size(); ++i)
        if (*column.as<int64_t>(rows.rowAt(i)) == activity) return true;
    return false;
}

/// No tab opens on nothing.
const CheckGroup catalogueChecks([](Check& check) {
    // A kind may stand here several times, and then each of its tables must have rows: SCORE_RANK
    // needs three. A kind that isn't listed passes, so a new one has to be added by hand.
    const Contents CONTENTS[] = {
        {activity_kind::DAILY_PAY, tableType<Con_ChongRow>(), "ACTIVITY_ID"},
        {activity_kind::ALL_PAY, tableType<Con_ChongRow>(), "ACTIVITY_ID"},
        {activity_kind::ONE_PAY, tableType<Once_ChongRow>(), "ACTIVITY_ID"},
        {activity_kind::POWER_RANK, tableType<Activity_PaiMing_RewardRow>()},
        {activity_kind::RECHARGE_RANK, tableType<Activity_PaiMing_RewardRow>()},
        {activity_kind::POWER_GOALS, tableType<Activity_GoalRow>()},
        {activity_kind::CHECK_IN, tableType<Activity_QianRow>()},
        {activity_kind::SEVEN_DAYS, tableType<Activity_NewQianRow>()},
        {activity_kind::FIRST_PAY, tableType<Activity_FPRow>(), "ID"},
        {activity_kind::CARNIVAL, tableType<Activity_CarnivalRow>()},
        {activity_kind::FUND, tableType<Activity_CatHandRow>()},
        {activity_kind::VIP_GIFTS, tableType<Activity_VipGiftRow>()},
        {activity_kind::LEVEL_GOALS, tableType<Activity_GoalRow>()},
        {activity_kind::LOGIN_GOALS, tableType<Activity_GoalRow>()},
        {activity_kind::SCORE_RANK, tableType<Activity_QiangRow>()},
        {activity_kind::SCORE_RANK, tableType<Activity_Qiang_JifenRow>()},
        {activity_kind::SCORE_RANK, tableType<Activity_Qiang_PaimingRow>()},
        {activity_kind::MASCOT_SHOP, tableType<Activity_DuiPoolRow>()},
        {activity_kind::MASCOT_SHOP, tableType<Activity_DuiShopRow>()},
        {activity_kind::SPENDING_GOALS, tableType<Activity_XiaoRow>()},
        {activity_kind::TASKS, tableType<Activity_EdenRow>()},
        {activity_kind::SERIAL_CHARGE, tableType<Activity_SerialChargeRow>()},
        {activity_kind::DOUBLE_REWARD, tableType<Activity_DoubleRow>()},
        {activity_kind::SUMMON_DISCOUNT, tableType<Activity_DiscountRow>()},
        {activity_kind::FESTIVAL_CARNIVAL, tableType<Activity_Festival_CarnivalRow>()},
        {activity_kind::MASCOT, tableType<Activity_BeatPumoRow>()},
        {activity_kind::EQUIP_EXCHANGE, tableType<Activity_EquipExchangeRow>(), "ID"},
        {activity_kind::CARD_EXCHANGE, tableType<Activity_CardExchangeRow>()},
        {activity_kind::MULTIPLIED_IN_ALL, tableType<Activity_MultChargeRow>()},
        {activity_kind::MULTIPLIED_EACH, tableType<Activity_AllMultRechargeRow>()},
        {activity_kind::CASH_SHOP, tableType<Activity_CashshopRow>()},
        {activity_kind::LIMITED_EXCHANGE, tableType<Activity_ChuiExchangeRow>()},
        {activity_kind::MYSTERY_BOXES, tableType<Activity_STRow>()},
        {activity_kind::MYSTERY_BOXES, tableType<Secret_TreasuryRow>()},
        {activity_kind::SCORE_RANK_ACROSS_SERVERS, tableType<Activity_KF_QiangRow>()},
    };
    for (const ActivityRow& row : check.rows<ActivityRow>()) {
        const auto at = check.at(row);
        // Group 0 is exempt. Otherwise LastTime must be above 0 and at most 7 for each unit of
        // Group: with Group 2, 14 passes and 15 doesn't.
        at.holds(row.Group == 0 || (row.LastTime > 0 && row.LastTime <= 7 * row.Group), "LastTime",
                 "not over when it comes back");
        for (const ActivityBanner& banner : row.pic)
            at.refers<ItemRow, CharacterRow>("pic", banner.shown);
        for (const Contents& contents : CONTENTS)
            if (contents.kind == activityKind(row.Activity_ID))
                at.holds(names(check.tables, contents, row.Activity_ID), "Activity_ID",
                         std::string("no rows in ") + contents.table.name);
    }
});

/// The player has one state for each kind.
const CheckGroup calendarChecks([](Check& check) {
    // The server is taken to have opened on day 20,000 and the year is counted from there, so
    // overlaps are sought for that one opening day.
    constexpr int64_t DAY = 24 * 3600, OPENED = 20'000 * DAY;
    for (int64_t day = 0; day < 365; ++day) {
        // Starts empty each day, since only activities of the same day can clash.
        std::map<int, int64_t> running;
        for (const ActivityRow& row : check.rows<ActivityRow>()) {
            if (!activityRun(row, OPENED, OPENED + day * DAY)) continue;
            // try_emplace keeps the first activity of a kind and returns alone as false for a
            // later one, with other pointing at the first. So the fault is put on the later row
            // and names the earlier.
            const auto [other, alone] =
                running.try_emplace(activityKind(row.Activity_ID), row.Activity_ID);
            check.at(row).holds(alone, "Activity_Start",
                                "runs beside " + std::to_string(other->second));
        }
    }
});

}  // namespace
