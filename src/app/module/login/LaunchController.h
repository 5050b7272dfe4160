#pragma once

#include "app/extension/mvc/Controller.h"

namespace game::login {

/// A first picture for editions that begin with one, while the login gets ready behind it.
class LaunchController : public Controller {
    void viewDidLoad() override;
    void onEnter() override;
};

}  // namespace game::login
