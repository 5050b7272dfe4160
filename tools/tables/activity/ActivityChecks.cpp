#include <algorithm>
#include <map>

#include "app/config/activity/Activity.h"
#include "app/config/activity/ActivityExchange.h"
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
    const auto* hammer = check.rows<Activity_ChuiDuiRow>().find(Activity_ChuiDuiRow::ITEM);
    if (!hammer || hammer->props.size() < 2)
        check.fault("Activity_ChuiDui", std::to_string(Activity_ChuiDuiRow::ITEM), "props",
                    "the tab shows two prices");
    for (const Activity_CardDuiRow& row : check.rows<Activity_CardDuiRow>())
        check.at(row).refers<CardRow>("CardID", row.CardID);
    for (const CardRow& card : check.rows<CardRow>())
        if (card.Grade == 7) check.at(card).refers<Activity_CardDuiRow>("Grade", card.ID);
});

const CheckGroup activityChecks([](Check& check) {
    checkCarnival<Activity_CarnivalRow>(check);
    checkCarnival<Activity_Festival_CarnivalRow>(check);
    for (const int kind : {205, 206})
        for (int place = 1; place <= 10; ++place)
            if (rankingReward(check.tables, kind, place).empty())
                check.fault("Activity_PaiMing_Reward", std::to_string(kind), "Reward",
                            "nothing for place " + std::to_string(place));
});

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
    for (const Secret_TreasuryRow& row : check.rows<Secret_TreasuryRow>())
        checkPrice(check, check.at(row), row.Recharge_ID, row.Price / 100.0);
    for (const Activity_STRow& row : check.rows<Activity_STRow>()) {
        check.at(row).refers<CharacterRow>("Cid", row.Cid);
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
    std::string_view column = "Activity_ID";
};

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
    const Contents CONTENTS[] = {
        {201, tableType<Con_ChongRow>(), "ACTIVITY_ID"},
        {202, tableType<Con_ChongRow>(), "ACTIVITY_ID"},
        {203, tableType<Once_ChongRow>(), "ACTIVITY_ID"},
        {205, tableType<Activity_PaiMing_RewardRow>()},
        {206, tableType<Activity_PaiMing_RewardRow>()},
        {207, tableType<Activity_GoalRow>()},
        {208, tableType<Activity_QianRow>()},
        {209, tableType<Activity_NewQianRow>()},
        {211, tableType<Activity_FPRow>(), "ID"},
        {212, tableType<Activity_CarnivalRow>()},
        {213, tableType<Activity_CatHandRow>()},
        {214, tableType<Activity_VipGiftRow>()},
        {215, tableType<Activity_GoalRow>()},
        {216, tableType<Activity_GoalRow>()},
        {217, tableType<Activity_QiangRow>()},
        {217, tableType<Activity_Qiang_JifenRow>()},
        {217, tableType<Activity_Qiang_PaimingRow>()},
        {218, tableType<Activity_DuiPoolRow>()},
        {218, tableType<Activity_DuiShopRow>()},
        {219, tableType<Activity_XiaoRow>()},
        {220, tableType<Activity_EdenRow>()},
        {221, tableType<Activity_SerialChargeRow>()},
        {222, tableType<Activity_DoubleRow>()},
        {224, tableType<Activity_DiscountRow>()},
        {225, tableType<Activity_Festival_CarnivalRow>()},
        {227, tableType<Activity_BeatPumoRow>()},
        {228, tableType<Activity_EquipExchangeRow>(), "ID"},
        {229, tableType<Activity_CardExchangeRow>()},
        {230, tableType<Activity_MultChargeRow>()},
        {231, tableType<Activity_AllMultRechargeRow>()},
        {232, tableType<Activity_CashshopRow>()},
        {233, tableType<Activity_ChuiExchangeRow>()},
        {234, tableType<Activity_STRow>()},
        {234, tableType<Secret_TreasuryRow>()},
        {235, tableType<Activity_KF_QiangRow>()},
    };
    for (const ActivityRow& row : check.rows<ActivityRow>()) {
        const auto at = check.at(row);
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
    constexpr int64_t DAY = 24 * 3600, OPENED = 20'000 * DAY;
    for (int64_t day = 0; day < 365; ++day) {
        std::map<int, int64_t> running;
        for (const ActivityRow& row : check.rows<ActivityRow>()) {
            if (!activityRun(row, OPENED, OPENED + day * DAY)) continue;
            const auto [other, alone] =
                running.try_emplace(activityKind(row.Activity_ID), row.Activity_ID);
            check.at(row).holds(alone, "Activity_Start",
                                "runs beside " + std::to_string(other->second));
        }
    }
});

}  // namespace
