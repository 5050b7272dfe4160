#pragma once

#include "app/module/login/LoginStep.h"

namespace game::login {

/// The centre server's notice, shown before the choice of a server.
class LoginNoticeController : public LoginStep {
    void viewDidLoad() override;
    void showNotice();
};

}  // namespace game::login
