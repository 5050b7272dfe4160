/*
 * Registers the login screens in one table that ties the name constants from Options to a layout,
 * a kind and a factory for the controller. Other code opens a screen by its constant, as
 * LoginStep::goTo does, and the entry here decides which class and layout stand behind it. Launch
 * and login are whole scenes, and the steps in front of them are staying screens.
 */
#include "app/extension/mvc/Screens.h"

#include "app/module/login/LaunchController.h"
#include "app/module/login/LoginUIController.h"
#include "app/module/login/Options.h"
#include "app/module/login/accounts/KRController.h"
#include "app/module/login/accounts/LoginAccountController.h"
#include "app/module/login/accounts/LoginAgreeController.h"
#include "app/module/login/accounts/OrbelController.h"
#include "app/module/login/servers/LoginGameController.h"
#include "app/module/login/servers/LoginListController.h"
#include "app/module/login/servers/LoginNoticeController.h"

namespace game::login {

// Designated initialisers must follow the order in which the fields are declared, so a new field
// can't be put in just anywhere. Fields left out take their defaults: the agreement has no
// functionId, and KR names no kind. The login scene alone sets preload and fresh. The class given
// to make is checked when compiling, but path and layout are plain strings, so a renamed layout
// file has to be changed here by hand.
const Screens screens{
    {.name = LAUNCH,
     .path = "app.module.login.LaunchController",
     .layout = "View/LoginUI/LaunchUI.csb",
     .functionId = 1000,
     .kind = ScreenKind::SCENE,
     .make = screen<LaunchController>},
    {.name = LOGIN,
     .path = "app.module.login.LoginUIController",
     .layout = "View/LoginUI/LoginBackgroundUI.csb",
     .functionId = 1050,
     .kind = ScreenKind::SCENE,
     .preload = true,
     .fresh = true,
     .make = screen<LoginUIController>},
    {.name = LOGIN_AGREE,
     .path = "app.module.login.LoginAgreeController",
     .layout = "View/LoginUI/LoginAgreeUI.csb",
     .kind = ScreenKind::STAYING,
     .make = screen<LoginAgreeController>},
    {.name = LOGIN_ACCOUNT,
     .path = "app.module.login.LoginAccountController",
     .layout = "View/LoginUI/LoginAccountUI.csb",
     .functionId = 1051,
     .kind = ScreenKind::STAYING,
     .make = screen<LoginAccountController>},
    {.name = LOGIN_NOTICE,
     .path = "app.module.login.LoginNoticeController",
     .layout = "View/LoginUI/LoginNoticeUI.csb",
     .functionId = 1052,
     .kind = ScreenKind::STAYING,
     .make = screen<LoginNoticeController>},
    {.name = LOGIN_GAME,
     .path = "app.module.login.LoginGameController",
     .layout = "View/LoginUI/LoginGameUI.csb",
     .functionId = 1053,
     .kind = ScreenKind::STAYING,
     .make = screen<LoginGameController>},
    {.name = LOGIN_LIST,
     .path = "app.module.login.LoginListController",
     .layout = "View/LoginUI/LoginListUI.csb",
     .functionId = 1054,
     .kind = ScreenKind::STAYING,
     .make = screen<LoginListController>},
    {.name = ORBEL,
     .path = "app.module.login.OrbelController",
     .layout = "View/SdkUI/OrbelUI.csb",
     .functionId = 1055,
     .kind = ScreenKind::STAYING,
     .make = screen<OrbelController>},
    {.name = KR,
     .path = "app.module.login.KRController",
     .layout = "View/SdkUI/KrUI.csb",
     .functionId = 1056,
     .make = screen<KRController>},
};

}  // namespace game::login
