/*
 * Lists the war's screens in one table that ties each screen's constant to its layout and to the
 * factory of its controller. Code elsewhere opens a screen by the constant alone, as in
 * openUI(INF_MAP), without including the controller's header. The headers are included here
 * because screen<...> needs the controllers' types. A new screen therefore takes a constant in
 * Options.h and an entry in this table.
 */
#include "app/extension/mvc/Screens.h"

#include "app/module/influence/InfMapController.h"
#include "app/module/influence/InfSignUpController.h"
#include "app/module/influence/Options.h"
#include "app/module/influence/attacks/InfBattleLogController.h"
#include "app/module/influence/attacks/InfResultController.h"
#include "app/module/influence/attacks/InfRoleDetailController.h"
#include "app/module/influence/attacks/InfWorldLogController.h"
#include "app/module/influence/donation/InfDonateController.h"
#include "app/module/influence/donation/InfRankController.h"
#include "app/module/influence/donation/InfRewardController.h"
#include "app/module/influence/mines/InfFieldMineController.h"
#include "app/module/influence/mines/InfMyMineController.h"
#include "app/module/influence/mines/InfWorldMineController.h"

namespace game::influence {

// As a const at namespace scope the table has internal linkage, so the name `screens` can't clash
// with a table of the same name in another source file. Designated initialisers have to follow the
// order in which the fields are declared, so `fullScreen` stays between `layout` and `make`;
// entries without it keep the field's default. `path` doesn't follow the C++ folders:
// InfBattleLogController comes from attacks/, yet its path has no such part. Each layout has to
// contain the nodes that its controller looks up by name.
const Screens screens{
    {.name = INF_SIGN_UP,
     .path = "app.module.influence.InfSignUpController",
     .layout = "View/Influence/InfSignUp.csb",
     .fullScreen = true,
     .make = screen<InfSignUpController>},
    {.name = INF_MAP,
     .path = "app.module.influence.InfMapController",
     .layout = "View/Influence/InfMap.csb",
     .fullScreen = true,
     .make = screen<InfMapController>},
    {.name = INF_MY_MINE,
     .path = "app.module.influence.InfMyMineController",
     .layout = "View/Influence/InfMyMine.csb",
     .fullScreen = true,
     .make = screen<InfMyMineController>},
    {.name = INF_RANK,
     .path = "app.module.influence.InfRankController",
     .layout = "View/Influence/InfRank.csb",
     .fullScreen = true,
     .make = screen<InfRankController>},
    {.name = INF_BATTLE_LOG,
     .path = "app.module.influence.InfBattleLogController",
     .layout = "View/Influence/InfBattleLog.csb",
     .fullScreen = true,
     .make = screen<InfBattleLogController>},
    {.name = INF_WORLD_LOG,
     .path = "app.module.influence.InfWorldLogController",
     .layout = "View/Influence/InfWorldLog.csb",
     .fullScreen = true,
     .make = screen<InfWorldLogController>},
    {.name = INF_FIELD_MINE,
     .path = "app.module.influence.InfFieldMineController",
     .layout = "View/Influence/InfFieldMine.csb",
     .make = screen<InfFieldMineController>},
    {.name = INF_WORLD_MINE,
     .path = "app.module.influence.InfWorldMineController",
     .layout = "View/Influence/InfWorldMine.csb",
     .make = screen<InfWorldMineController>},
    {.name = INF_ROLE_DETAIL,
     .path = "app.module.influence.InfRoleDetailController",
     .layout = "View/Influence/InfRoleDetail.csb",
     .make = screen<InfRoleDetailController>},
    {.name = INF_DONATE,
     .path = "app.module.influence.InfDonateController",
     .layout = "View/Influence/InfDonate.csb",
     .make = screen<InfDonateController>},
    {.name = INF_REWARD,
     .path = "app.module.influence.InfRewardController",
     .layout = "View/Influence/InfReward.csb",
     .make = screen<InfRewardController>},
    {.name = INF_RESULT,
     .path = "app.module.influence.InfResultController",
     .layout = "View/Influence/InfResult.csb",
     .make = screen<InfResultController>},
};

}  // namespace game::influence
