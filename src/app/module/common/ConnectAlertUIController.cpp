/*
 * Asks the player what to do after the connection is lost and shows the error code. Each answer
 * first calls the connection manager, then closes the alert through the game manager.
 */
#include "app/module/common/ConnectAlertUIController.h"

#include "app/Registry.h"
#include "app/config/text/FormatText.h"
#include "app/manager/GameManager.h"
#include "app/manager/connection/CenterNotify.h"
#include "app/module/common/Options.h"
#include "engine/text/Label.h"
#include "net/Nets.h"

namespace game::common {

namespace {

constexpr double MIDDLE = 480;

}  // namespace

void ConnectAlertUIController::viewDidLoad() {
    view().click("btn_confirm", [this] { reconnect(); });
    view().click("btn_cancel", [this] { backToLogin(); });
    // With is_back_login set, reconnecting isn't offered: its button is hidden, and the way back
    // to the login moves to the middle as the only choice.
    if (!arguments(CONNECT_ALERT).is_back_login) return;
    view().get("btn_confirm").setVisible(false);
    view().get("btn_cancel").setX(MIDDLE);
}

void ConnectAlertUIController::init() {
    const int code = arguments(CONNECT_ALERT).err_code;
    view().get<engine::Label>("txt_msg").setText(ixo.text("common.line_is_down", code));
}

void ConnectAlertUIController::reconnect() {
    ixo.center->connectGameServer();
    ixo.game->close_connect_alert();
}

void ConnectAlertUIController::backToLogin() {
    ixo.center->logout(true, true);
    ixo.game->close_connect_alert();
}

}  // namespace game::common
