/*
 * Lists the popups of the player's profile: the details, the new name, the sound switches and the
 * gift code. Each entry joins the name that other code opens a screen by to its layout and to a
 * factory for its controller, so the layout must contain the nodes which that controller looks up.
 */
#include "app/extension/mvc/Screens.h"

#include "app/module/town/main/Options.h"
#include "app/module/town/main/profile/CDKeyDialogController.h"
#include "app/module/town/main/profile/RenameDialog.h"
#include "app/module/town/main/profile/SettingPop.h"
#include "app/module/town/main/profile/UserDetailController.h"

namespace game::town {

const Screens profileScreens{
    {.name = USER_DETAIL,
     .path = "app.module.main.UserDetailController",
     .layout = "View/Main/UserDetailUI.csb",
     .make = screen<UserDetailController>},
    {.name = MAIN_EDIT,
     .path = "app.module.main.MainEditController",
     .layout = "View/Main/EditUI.csb",
     .make = screen<MainEditController>},
    {.name = AUDIO_SET,
     .path = "app.module.main.SettingPop",
     .layout = "View/Main/SettingPop.csb",
     .make = screen<SettingPop>},
    {.name = CDKEY_DIALOG,
     .path = "app.module.main.CDKeyDialogController",
     .layout = "View/Main/CDKeyDialog.csb",
     .make = screen<CDKeyDialogController>},
};

}  // namespace game::town
