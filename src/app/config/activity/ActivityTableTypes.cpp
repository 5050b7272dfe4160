/*
 * Instantiates tableType for the row types of the activities, so that its code for them is emitted
 * in this one source file. An explicit instantiation needs the template's definition and the
 * complete row type, which the includes have to bring in. A new row type needs its header above
 * and a line below, and the same instantiation must not be repeated elsewhere in the program.
 */
#include "app/config/activity/Activity.h"
#include "app/config/activity/ActivityConf.h"
#include "app/config/activity/ActivityExchange.h"
#include "app/config/activity/ActivityOffers.h"
#include "app/config/activity/ActivityRewards.h"
#include "app/config/activity/Activity_Cai.h"
#include "app/config/activity/Activity_Carnival.h"
#include "app/config/activity/Activity_PaiMing_Reward.h"
#include "app/config/activity/Activity_Qiang.h"
#include "app/config/activity/Format.h"
#include "app/config/table/TableReader.h"

namespace game {

// A derived row needs its own line, as the instantiation for its base does not cover it. This one
// takes its members from Activity_MultChargeRow and differs in TABLE.
template const TableType& tableType<Activity_AllMultRechargeRow>();
template const TableType& tableType<Activity_BeatPumoRow>();
template const TableType& tableType<Activity_CaiRow>();
template const TableType& tableType<Activity_CardDuiRow>();
template const TableType& tableType<Activity_CardExchangeRow>();
template const TableType& tableType<Activity_CarnivalRow>();
template const TableType& tableType<Activity_CashshopRow>();
template const TableType& tableType<Activity_CatHandRow>();
template const TableType& tableType<Activity_ChuiDuiRow>();
template const TableType& tableType<Activity_ChuiExchangeRow>();
template const TableType& tableType<Activity_DiscountRow>();
template const TableType& tableType<Activity_DoubleRow>();
template const TableType& tableType<Activity_DuiPoolRow>();
template const TableType& tableType<Activity_DuiShopRow>();
// Unlike the other rows derived from Activity_GoalRow, this one has a column list of its own, for
// Dsr. That list hides the inherited one, so a column added to the base must be added there too.
template const TableType& tableType<Activity_EdenRow>();
template const TableType& tableType<Activity_EquipExchangeRow>();
template const TableType& tableType<Activity_Festival_CarnivalRow>();
template const TableType& tableType<Activity_FPRow>();
template const TableType& tableType<Activity_GoalRow>();
template const TableType& tableType<Activity_KF_Qiang_JifenRow>();
template const TableType& tableType<Activity_KF_Qiang_PaimingRow>();
template const TableType& tableType<Activity_KF_QiangRow>();
template const TableType& tableType<Activity_LoginRow>();
template const TableType& tableType<Activity_MultChargeRow>();
template const TableType& tableType<Activity_NewQianRow>();
template const TableType& tableType<Activity_PaiMing_RewardRow>();
template const TableType& tableType<Activity_Qiang_JifenRow>();
template const TableType& tableType<Activity_Qiang_PaimingRow>();
template const TableType& tableType<Activity_QiangRow>();
template const TableType& tableType<Activity_QianRow>();
template const TableType& tableType<Activity_RechargeRow>();
template const TableType& tableType<Activity_SerialChargeRow>();
template const TableType& tableType<Activity_STRow>();
template const TableType& tableType<Activity_VipGiftRow>();
template const TableType& tableType<Activity_XiaoRow>();
template const TableType& tableType<ActivityConfRow>();
template const TableType& tableType<ActivityRow>();
// The spelling without the second i belongs to both the type and its TABLE. With that letter
// added, this line would instantiate Activity_CatHandRow a second time.
template const TableType& tableType<Activty_CatHandRow>();
template const TableType& tableType<Cash_ShopRow>();
template const TableType& tableType<Con_ChongRow>();
template const TableType& tableType<FormatRow>();
template const TableType& tableType<Once_ChongRow>();
// Its Reward is a MysteryBoxes, which is part of a column and has no TABLE, so that type gets no
// line here.
template const TableType& tableType<Secret_TreasuryRow>();

}  // namespace game
