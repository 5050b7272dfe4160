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

template Table<Ach_ProjectRow> readTable(std::string_view);
template Table<ActivityRow> readTable(std::string_view);
template Table<ActivityConfRow> readTable(std::string_view);
template Table<Activity_CaiRow> readTable(std::string_view);
template Table<Activity_CardDuiRow> readTable(std::string_view);
template Table<Activity_CarnivalRow> readTable(std::string_view);
template Table<Activity_ChuiDuiRow> readTable(std::string_view);
template Table<Activity_ChuiExchangeRow> readTable(std::string_view);
template Table<Activity_Festival_CarnivalRow> readTable(std::string_view);
template Table<Activity_GoalRow> readTable(std::string_view);
template Table<Activity_OfferRow> readTable(std::string_view);
template Table<Activity_StepRow> readTable(std::string_view);
template Table<Activity_PaiMing_RewardRow> readTable(std::string_view);
template Table<Buy_MoneyRow> readTable(std::string_view);
template Table<Buy_StaminaRow> readTable(std::string_view);
template Table<Jifen_ShopRow> readTable(std::string_view);
template Table<MailTempRow> readTable(std::string_view);
template Table<PayCodeRow> readTable(std::string_view);
template Table<RechargeRow> readTable(std::string_view);
template Table<Shop_CurrencyRow> readTable(std::string_view);
template Table<VIPRow> readTable(std::string_view);
template Table<VIP_rewardRow> readTable(std::string_view);

}  // namespace game
