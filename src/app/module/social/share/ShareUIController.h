#pragma once

#include "app/extension/mvc/Controller.h"

namespace game::share {

/// A poster of the pets of one high aptitude, the player's own in colour. Its picture goes to the
/// channel's share function.
class ShareUIController : public Controller {
    void viewDidLoad() override;
    void init() override;
    void onEnter() override;

    void showBoard(int aptitude, int64_t newcomer);
};

}  // namespace game::share
