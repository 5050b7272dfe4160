/*
 * Ties each screen key of Options.h to its layout and to the controller that is made for it, so
 * that other code can open a screen by key alone. The table holds no logic; it takes effect when
 * its object is constructed at startup.
 */
#include "app/extension/mvc/Screens.h"

#include "app/config/FunctionIds.h"
#include "app/module/arena/pvp/Options.h"
#include "app/module/arena/pvp/PvpUIController.h"
#include "app/module/arena/pvp/cup/PvpCupController.h"
#include "app/module/arena/pvp/ladder/PvpDetailController.h"
#include "app/module/arena/pvp/ladder/PvpLadderController.h"
#include "app/module/arena/pvp/ladder/PvpLadderRankController.h"
#include "app/module/arena/pvp/ladder/PvpOnlineController.h"
#include "app/module/arena/pvp/record/PvpRecordController.h"
#include "app/module/arena/pvp/rewards/RewardScreens.h"

namespace game::pvp {

// Being const at namespace scope, the object has internal linkage and can't be named from
// elsewhere, so its constructor does all the work and the file must be linked in for the screens
// to exist. The keys are constexpr and therefore ready before it runs. Designated initializers
// must keep the order in which the fields are declared, and a field left out keeps its default, as
// functionId does for all but the hub. A path needn't match the source folder: that of PVP_CHARTS
// says charts, while its controller's header lies in ladder.
const Screens screens{
    {.name = PVP,
     .path = "app.module.pvp.PvpUIController",
     .layout = "View/PvpUI/PvpUI.csb",
     .functionId = MODULE_ID::arena,
     .fullScreen = true,
     .make = screen<PvpUIController>},
    {.name = PVP_LADDER,
     .path = "app.module.pvp.ladder.PvpLadderController",
     .layout = "View/PvpUI/PvpLadderUI.csb",
     .fullScreen = true,
     .make = screen<PvpLadderController>},
    {.name = PVP_DETAIL,
     .path = "app.module.pvp.ladder.PvpDetailController",
     .layout = "View/PvpUI/PvpDetailUI.csb",
     .make = screen<PvpDetailController>},
    {.name = PVP_ONLINE,
     .path = "app.module.pvp.ladder.PvpOnlineController",
     .layout = "View/PvpUI/PvpOnlineUI.csb",
     .kind = ScreenKind::STAYING,
     .make = screen<PvpOnlineController>},
    {.name = PVP_RECORD,
     .path = "app.module.pvp.record.PvpRecordController",
     .layout = "View/PvpUI/PvpRecordUI.csb",
     .fullScreen = true,
     .make = screen<PvpRecordController>},
    {.name = PVP_INTEGRAL,
     .path = "app.module.pvp.integral.PvpIntegralController",
     .layout = "View/PvpUI/PvpIntegralUI.csb",
     .make = screen<PvpIntegralController>},
    {.name = PVP_RANK,
     .path = "app.module.pvp.rank.PvpRankController",
     .layout = "View/PvpUI/PvpRankUI.csb",
     .fullScreen = true,
     .make = screen<PvpRankController>},
    {.name = PVP_CHARTS,
     .path = "app.module.pvp.charts.PvpLadderRankController",
     .layout = "View/PvpUI/PvpChartsUI.csb",
     .fullScreen = true,
     .make = screen<PvpLadderRankController>},
    {.name = PVP_CUP,
     .path = "app.module.pvp.cup.PvpCupController",
     .layout = "View/PvpUI/PvpCupUI.csb",
     .fullScreen = true,
     .make = screen<PvpCupController>},
};

}  // namespace game::pvp
