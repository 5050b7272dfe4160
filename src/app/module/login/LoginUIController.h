#pragma once

#include "app/extension/mvc/Controller.h"

namespace game::login {

/// The scene behind the login: the harbour, and in front of it the first step.
class LoginUIController : public Controller {
    void viewDidLoad() override;
    std::vector<std::string> preloadList() override;
};

}  // namespace game::login
