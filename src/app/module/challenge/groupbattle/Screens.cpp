/*
 * Registers the screens of the group battle by constructing one constant during static
 * initialisation. Each entry ties a name from Options.h, which also fixes the type of the options,
 * to a layout and to the controller that screen<> makes for it.
 */
#include "app/extension/mvc/Screens.h"

#include "app/config/FunctionIds.h"
#include "app/module/challenge/groupbattle/GroupBattleController.h"
#include "app/module/challenge/groupbattle/GroupBattleInviteController.h"
#include "app/module/challenge/groupbattle/GroupBattleInviteListController.h"
#include "app/module/challenge/groupbattle/GroupBattleResultController.h"
#include "app/module/challenge/groupbattle/GroupBattleRoomController.h"
#include "app/module/challenge/groupbattle/GroupBattleStageController.h"
#include "app/module/challenge/groupbattle/Options.h"

namespace game::groupbattle {

// The wheel, the stage and the room fill the screen; the two invitation screens and the result
// leave fullScreen at its default. Only the first entry has a functionId, the same one that the
// hub's station for this mode checks before it enters. The paths do not follow the source folders,
// which have "challenge" in between, so they cannot be derived from them.
const Screens screens{
    {.name = GROUP_BATTLE,
     .path = "app.module.groupbattle.GroupBattleController",
     .layout = "View/GroupBattle/GroupBattle.csb",
     .functionId = MODULE_ID::pve_2_defend,
     .fullScreen = true,
     .make = screen<GroupBattleController>},
    {.name = GROUP_BATTLE_STAGE,
     .path = "app.module.groupbattle.GroupBattleStageController",
     .layout = "View/GroupBattle/GroupBattleStage.csb",
     .fullScreen = true,
     .make = screen<GroupBattleStageController>},
    {.name = GROUP_BATTLE_ROOM,
     .path = "app.module.groupbattle.GroupBattleRoomController",
     .layout = "View/GroupBattle/GroupBattleRoom.csb",
     .fullScreen = true,
     .make = screen<GroupBattleRoomController>},
    {.name = GROUP_BATTLE_INVITE,
     .path = "app.module.groupbattle.GroupBattleInviteController",
     .layout = "View/GroupBattle/GroupBattleInvite.csb",
     .make = screen<GroupBattleInviteController>},
    {.name = GROUP_BATTLE_INVITE_LIST,
     .path = "app.module.groupbattle.GroupBattleInviteListController",
     .layout = "View/GroupBattle/GroupBattleInviteList.csb",
     .make = screen<GroupBattleInviteListController>},
    {.name = GROUP_BATTLE_RESULT,
     .path = "app.module.groupbattle.GroupBattleResultController",
     .layout = "View/GroupBattle/GroupBattleResult.csb",
     .make = screen<GroupBattleResultController>},
};

}  // namespace game::groupbattle
