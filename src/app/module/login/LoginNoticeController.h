#pragma once

#include "app/module/login/LoginStep.h"

namespace game::login {

/// What the makers of the game have to tell today.
class LoginNoticeController : public LoginStep {
    void viewDidLoad() override;
};

}  // namespace game::login
