/*
 * Sets up the backdrop scene and puts the first login step in front of it: the agreement or the
 * account screen. It also names the effect files to preload for the role screens.
 */
#include "app/module/login/LoginUIController.h"

#include "app/BuildConfig.h"
#include "app/Registry.h"
#include "app/config/Folders.h"
#include "app/manager/GameManager.h"
#include "app/manager/connection/CenterNotify.h"
#include "app/model/GameSettings.h"
#include "app/model/story/EventTriggerManager.h"
#include "app/module/login/Options.h"
#include "engine/text/Label.h"

namespace game::login {

namespace {

/// What moves on the screens where a role is made and chosen, which come next.
constexpr const char* ROLE_SCREENS[] = {"qizi",     "yun2",   "shui",    "chuan2",
                                        "feichuan", "chuan1", "reqiqiu", "long1",
                                        "long2",    "haiou",  "guang",   "penquan"};

}  // namespace

void LoginUIController::viewDidLoad() {
    ixo.center->checkAutoConnect = true;
    ixo.trigger->loadEvents();
    view().get<engine::Label>("approval.text").setText(build.APPROVAL);
    view().get("approval").setVisible(!build.isOneOf("orbel"));
    // Builds other than kr skip the agreement. On kr a missing setting doesn't equal "true", so
    // the agreement shows until LoginAgreeController has saved that value.
    const bool agreed = !build.isOneOf("kr") || ixo.sets->get("agree", "kr") == "true";
    ixo.game->loadUI(agreed ? LOGIN_ACCOUNT : LOGIN_AGREE);
}

std::vector<std::string> LoginUIController::preloadList() {
    std::vector<std::string> files;
    // Folder and file share the name: "qizi" becomes View/Create/qizi/qizi.gaf under EFFECT_PATH.
    for (const std::string name : ROLE_SCREENS)
        files.push_back(EFFECT_PATH + ("View/Create/" + name) + "/" + name + ".gaf");
    return files;
}

}  // namespace game::login
