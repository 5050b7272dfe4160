#pragma once

#include "app/extension/mvc/Controller.h"

namespace game::guild {

/// The master gives the guild another name.
class RenameUIController : public Controller {
    void viewDidLoad() override;
    void init() override;

    void onConfirm();
};

/// The master or the deputy rewrites the notice in the guild's home.
class NoticeEditUIControlelr : public Controller {
    void viewDidLoad() override;
    void init() override;

    void onConfirm();
};

}  // namespace game::guild
