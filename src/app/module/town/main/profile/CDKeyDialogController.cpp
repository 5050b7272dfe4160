#include "app/module/town/main/profile/CDKeyDialogController.h"

#include "app/Registry.h"
#include "app/manager/GameManager.h"
#include "app/manager/ShowRewards.h"
#include "engine/ui/TextField.h"
#include "net/Nets.h"
#include "proto/login.pb.h"

namespace game::town {

namespace {

constexpr int64_t OPENS_NOTHING = 600081;

}  // namespace

void CDKeyDialogController::viewDidLoad() {
    view().click("btn_exchange", [this] { exchange(); });
    view().click("btn_close", [this] { popSelf(); });
}

void CDKeyDialogController::exchange() {
    pb::CDKeyReq req;
    req.set_cdkey(view().get<engine::TextField>("editbox").text());
    if (req.cdkey().empty()) return ixo.game->showTip(OPENS_NOTHING);
    nets.ask("cdkey.exchange", req, [](const pb::CDKeyResp& resp) {
        if (resp.err().no() != 0) return ixo.game->showTip(OPENS_NOTHING);
        showRewards(syncGeneral(resp.rsync()));
    });
}

}  // namespace game::town
