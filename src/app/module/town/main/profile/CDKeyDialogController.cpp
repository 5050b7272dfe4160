/*
 * Sends a typed gift code to the server and shows what it brought; the dialog stays open for the
 * next one.
 */
#include "app/module/town/main/profile/CDKeyDialogController.h"

#include "app/Registry.h"
#include "app/manager/GameManager.h"
#include "app/manager/ShowRewards.h"
#include "engine/ui/TextField.h"
#include "net/Nets.h"
#include "proto/login.pb.h"

namespace game::town {

void CDKeyDialogController::viewDidLoad() {
    view().click("btn_exchange", [this] { exchange(); });
    view().click("btn_close", [this] { popSelf(); });
}

void CDKeyDialogController::exchange() {
    pb::CDKeyReq req;
    req.set_cdkey(view().get<engine::TextField>("editbox").text());
    // An empty field gets the same tip as a refused code, without a request.
    if (req.cdkey().empty()) return ixo.game->showTip(ixo.text("menu.code_opens_nothing"));
    // The reply handler captures nothing of the dialog, so it can run after that has closed.
    nets.ask("cdkey.exchange", req, [](const pb::CDKeyResp& resp) {
        if (resp.err().no() != 0) return ixo.game->showTip(ixo.text("menu.code_opens_nothing"));
        showRewards(syncGeneral(resp.rsync()));
    });
}

}  // namespace game::town
