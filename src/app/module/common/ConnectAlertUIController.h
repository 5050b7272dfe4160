#pragma once

#include "app/extension/mvc/Controller.h"

namespace game::common {

/// The connection to the game server is lost: connect again, or go back to the login.
class ConnectAlertUIController : public Controller {
    void viewDidLoad() override;
    void init() override;

    void reconnect();
    void backToLogin();
};

}  // namespace game::common
