/*
 * Instantiates tableType for the row types of achievements, activities, shops, purchases, mail and
 * VIP levels. The compiler emits each function body here, so this is the place that pays for
 * compiling them. A row type must be complete at its line, which is why the header that defines it
 * has to be included above. The program may hold just one such explicit instantiation for a type,
 * so a row listed here must not be listed in another source file too.
 */
#include "app/config/Ach_Project.h"
#include "app/config/Activity.h"
#include "app/config/ActivityConf.h"
#include "app/config/ActivityExchange.h"
#include "app/config/Activity_Cai.h"
#include "app/config/Activity_Carnival.h"
#include "app/config/Activity_PaiMing_Reward.h"
#include "app/config/DailyPurchases.h"
#include "app/config/MailTemp.h"
#include "app/config/Recharge.h"
#include "app/config/Shop_Currency.h"
#include "app/config/TableReader.h"
#include "app/config/VIP.h"

namespace game {

template const TableType& tableType<Ach_ProjectRow>();
template const TableType& tableType<ActivityRow>();
template const TableType& tableType<ActivityConfRow>();
template const TableType& tableType<Activity_CaiRow>();
// Rows such as this one, Jifen_ShopRow and PayCodeRow have no header of their own name above; they
// come in through one of the others, so an include that looks idle may still be needed.
template const TableType& tableType<Activity_CardDuiRow>();
template const TableType& tableType<Activity_CarnivalRow>();
template const TableType& tableType<Activity_ChuiDuiRow>();
template const TableType& tableType<Activity_ChuiExchangeRow>();
template const TableType& tableType<Activity_Festival_CarnivalRow>();
template const TableType& tableType<Activity_GoalRow>();
template const TableType& tableType<Activity_OfferRow>();
template const TableType& tableType<Activity_StepRow>();
template const TableType& tableType<Activity_PaiMing_RewardRow>();
template const TableType& tableType<Buy_MoneyRow>();
template const TableType& tableType<Buy_StaminaRow>();
template const TableType& tableType<Jifen_ShopRow>();
template const TableType& tableType<MailTempRow>();
template const TableType& tableType<PayCodeRow>();
template const TableType& tableType<RechargeRow>();
template const TableType& tableType<Shop_CurrencyRow>();
template const TableType& tableType<VIPRow>();
template const TableType& tableType<VIP_rewardRow>();

}  // namespace game
