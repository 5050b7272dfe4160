#pragma once

#include "app/extension/mvc/Controller.h"

namespace game::login {

/// A screen on the way from the account to the game. One at a time stands in front of the backdrop.
class LoginStep : public Controller {
protected:
    /// Leaves its place to another one.
    void goTo(ScreenName screen);
};

}  // namespace game::login
