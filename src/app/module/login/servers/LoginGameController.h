#pragma once

#include "app/module/login/LoginStep.h"

namespace game::login {

/// Shows the server that was chosen, and goes there.
class LoginGameController : public LoginStep {
    void viewDidLoad() override;
    void onEnter() override;

    void chooseServer();
    void showServer();
    void start();
    void connected();
    void canStart(bool can);
    void changeAccount();
};

}  // namespace game::login
