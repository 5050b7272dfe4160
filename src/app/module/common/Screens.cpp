/*
 * Lists the common dialogs, tips and loading covers in one table, which ties each screen constant
 * from Options.h to a layout file and to the controller that runs it. A row's name is the same
 * constant with which a controller reads its arguments, as arguments(MESSAGE) does. The layout
 * must hold the nodes that the controller looks up by name, for instance btn_confirm in
 * MessageUI.csb. A further screen needs its constant in Options.h, its controller's header among
 * the includes and a row of its own.
 */
#include "app/extension/mvc/Screens.h"

#include "app/module/common/AlertUIController.h"
#include "app/module/common/ConnectAlertUIController.h"
#include "app/module/common/DataLoading.h"
#include "app/module/common/DiamondAffirmPop.h"
#include "app/module/common/LoadingUIController.h"
#include "app/module/common/MessageUIController.h"
#include "app/module/common/Options.h"
#include "app/module/common/RequestAlertUIController.h"
#include "app/module/common/SceneLoadingController.h"
#include "app/module/common/TipUIController.h"
#include "app/module/common/WaitingDialogController.h"
#include "app/module/common/goods/ChestUIController.h"
#include "app/module/common/goods/DropDetailUIController.h"
#include "app/module/common/goods/ExchangePowerUIController.h"
#include "app/module/common/tips/CurrencyTips.h"

namespace game::common {

// Fields are named in the order in which their type declares them, as C++ demands: functionId
// before kind, and make after the others. TIP and BUY share TipUI.csb, and LOADING and
// SCENE_LOADING share LoadingUI.csb, so a node renamed in one of these layouts affects both
// controllers. The path isn't the place on disk: the header of ChestUIController lies under goods,
// which its path leaves out. Four rows are STAYING: the connection alert and the three loading
// covers. Only DIAMOND_AFFIRM has an allowed check, a static function that needs no controller
// object.
const Screens screens{
    {.name = ALERT,
     .path = "app.module.common.AlertUIController",
     .layout = "View/Common/AlertUI.csb",
     .functionId = 1090,
     .make = screen<AlertUIController>},
    {.name = MESSAGE,
     .path = "app.module.common.MessageUIController",
     .layout = "View/Common/MessageUI.csb",
     .functionId = 1080,
     .make = screen<MessageUIController>},
    {.name = WAITING_DIALOG,
     .path = "app.module.common.WaitingDialogController",
     .layout = "View/Common/WaitingDialog.csb",
     .functionId = 1093,
     .make = screen<WaitingDialogController>},
    {.name = CONNECT_ALERT,
     .path = "app.module.common.ConnectAlertUIController",
     .layout = "View/Common/ConnectAlertUI.csb",
     .functionId = 1091,
     .kind = ScreenKind::STAYING,
     .make = screen<ConnectAlertUIController>},
    {.name = REQUEST_ALERT,
     .path = "app.module.common.RequestAlertUIController",
     .layout = "View/Common/RequestAlertUI.csb",
     .functionId = 1092,
     .make = screen<RequestAlertUIController>},
    {.name = TIP,
     .path = "app.module.common.TipUIController",
     .layout = "View/Common/TipUI.csb",
     .make = screen<TipUIController>},
    {.name = BUY,
     .path = "app.module.common.BuyUIController",
     .layout = "View/Common/TipUI.csb",
     .make = screen<BuyUIController>},
    {.name = DROP_DETAIL,
     .path = "app.module.common.DropDetailUIController",
     .layout = "View/Common/DropDetailUI.csb",
     .make = screen<DropDetailUIController>},
    {.name = CHEST,
     .path = "app.module.common.ChestUIController",
     .layout = "View/Common/ChestUI.csb",
     .make = screen<ChestUIController>},
    {.name = EXCHANGE_POWER,
     .path = "app.module.common.ExchangePowerUIController",
     .layout = "View/Common/ExchangePowerUI.csb",
     .make = screen<ExchangePowerUIController>},
    {.name = PHY_POWER_TIP,
     .path = "app.module.common.PhyPowerTipController",
     .layout = "View/Common/PhyPowerTipUI.csb",
     .functionId = 8000,
     .make = screen<PhyPowerTipController>},
    {.name = ORUN_TIP,
     .path = "app.module.common.OrunTipController",
     .layout = "View/Common/OrunTipUI.csb",
     .functionId = 8001,
     .make = screen<OrunTipController>},
    {.name = DIAMOND_TIP,
     .path = "app.module.common.DiamondTipController",
     .layout = "View/Common/DiamondTipUI.csb",
     .functionId = 8002,
     .make = screen<DiamondTipController>},
    {.name = DIAMOND_AFFIRM,
     .path = "app.module.common.DiamondAffirmPop",
     .layout = "View/Common/DiamondAffirmUI.csb",
     .allowed = DiamondAffirmPop::allowed,
     .make = screen<DiamondAffirmPop>},
    {.name = LOADING,
     .path = "app.module.common.LoadingUIController",
     .layout = "View/Common/LoadingUI.csb",
     .kind = ScreenKind::STAYING,
     .make = screen<LoadingUIController>},
    {.name = SCENE_LOADING,
     .path = "app.module.common.SceneLoadingController",
     .layout = "View/Common/LoadingUI.csb",
     .kind = ScreenKind::STAYING,
     .make = screen<SceneLoadingController>},
    {.name = DATA_LOADING,
     .path = "app.module.common.DataLoading",
     .layout = "View/Common/DataLoadingUI.csb",
     .kind = ScreenKind::STAYING,
     .make = screen<DataLoading>},
};

}  // namespace game::common
