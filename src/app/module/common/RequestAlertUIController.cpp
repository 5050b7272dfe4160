/*
 * Closes the alert through the game manager, then has the socket redo its queue on confirm or skip
 * it on cancel.
 */
#include "app/module/common/RequestAlertUIController.h"

#include "app/Registry.h"
#include "app/manager/GameManager.h"
#include "net/Nets.h"

namespace game::common {

void RequestAlertUIController::viewDidLoad() {
    view().click("btn_confirm", [] {
        ixo.game->close_request_alert();
        nets.socket.redoQueue();
    });
    view().click("btn_cancel", [] {
        ixo.game->close_request_alert();
        nets.socket.skipQueue();
    });
}

}  // namespace game::common
