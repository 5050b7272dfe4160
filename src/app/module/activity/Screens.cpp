/*
 * Registers the activity screens by building one static table, so that each can be opened by its
 * name alone. An entry ties a name to a layout and to a factory for the controller that runs it.
 * The name constants also carry the type of the options that a screen takes, so a name and its
 * controller must agree on that type.
 */
#include "app/extension/mvc/Screens.h"

#include "app/config/FunctionIds.h"
#include "app/module/activity/ActivityFrameController.h"
#include "app/module/activity/NewCheckInPushUIController.h"
#include "app/module/activity/Options.h"
#include "app/module/activity/exchange/EquipSelectorController.h"
#include "app/module/activity/exchange/ExchangePops.h"
#include "app/module/activity/packs/ActCashShopPop.h"
#include "app/module/activity/scorerank/ResultUIController.h"
#include "app/module/activity/scorerank/ScoreRankPops.h"

namespace game::activity {

// The paths are plain texts that need not follow the C++ folders: that of the equipment selector
// says "odinshop", while its header lies in "exchange". The card exchange and the limited exchange
// share one layout under different controllers, so a change to that layout reaches both. Only the
// frame sets a function id and full screen here; the other entries leave those fields at their
// defaults.
const Screens screens{
    {.name = ACTIVITY_FRAME,
     .path = "app.module.activity.ActivityFrameController",
     .layout = "View/ActivityUI/ActivityFrame.csb",
     .functionId = MODULE_ID::activities,
     .fullScreen = true,
     .make = screen<ActivityFrameController>},
    {.name = EQUIP_SELECTOR,
     .path = "app.module.activity.odinshop.EquipSelectorController",
     .layout = "View/ActivityUI/odinshop/EquipSelector.csb",
     .make = screen<EquipSelectorController>},
    {.name = ACTIVITY_CARD_EX,
     .path = "app.module.activity.actcard.ActCardExchangePop",
     .layout = "View/ActivityUI/ExchangePop.csb",
     .make = screen<ActCardExchangePop>},
    {.name = ACTIVITY_LIMIT_EX_POP,
     .path = "app.module.activity.LimitExchangePopController",
     .layout = "View/ActivityUI/ExchangePop.csb",
     .make = screen<LimitExchangePopController>},
    {.name = ACTIVITY_CASH_SHOP,
     .path = "app.module.activity.cashshop.ActCashShopPop",
     .layout = "View/ActivityUI/CashShopPop.csb",
     .make = screen<ActCashShopPop>},
    {.name = ACTIVITY_SCORE_RANK_RESULT,
     .path = "app.module.activity.scorerank.ResultUIController",
     .layout = "View/ActivityUI/scorerank/Result.csb",
     .make = screen<ResultUIController>},
    {.name = ACTIVITY_SCORE_RANK_REWARD,
     .path = "app.module.activity.scorerank.RewardUIController",
     .layout = "View/ActivityUI/scorerank/RewardUI.csb",
     .make = screen<RewardUIController>},
    {.name = ACTIVITY_SCORE_RANK_LAST_RANK,
     .path = "app.module.activity.scorerank.LastRankController",
     .layout = "View/ActivityUI/scorerank/LastRank.csb",
     .make = screen<LastRankController>},
    {.name = NEW_CHECK_IN_PUSH,
     .path = "app.module.activity.NewCheckInPushUIController",
     .layout = "View/ActivityUI/NewCheckInPushUI.csb",
     .make = screen<NewCheckInPushUIController>},
};

}  // namespace game::activity
