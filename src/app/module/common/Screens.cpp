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

namespace game::common {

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
    {.name = DIAMOND_AFFIRM,
     .path = "app.module.common.DiamondAffirmPop",
     .layout = "View/Common/DiamondAffirmUI.csb",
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
