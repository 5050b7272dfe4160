#pragma once

#include "app/config/login/kr_agree.h"
#include "app/module/login/LoginStep.h"

namespace game::login {

/// What players of the Korean editions agree to before they first sign in.
class LoginAgreeController : public LoginStep {
    void viewDidLoad() override;

    void showPanel(const std::string& panel, Agreement agreement);
    bool agreed() const;
    void agree();
};

}  // namespace game::login
