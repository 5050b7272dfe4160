#pragma once

#include "app/extension/mvc/Controller.h"
#include "app/model/social/MarriageData.h"
#include "app/module/common/lists/CellList.h"

namespace game::marriage {

/// The list of the marriage letters. It closes with the last of them.
class NotifyController : public Controller {
    void viewDidLoad() override;
    void init() override;
    void onEnter() override;
    void onLoginSuccess() override { reload(); }

    void reload();

    common::CellList<MarriageMessage>* list_ = nullptr;
};

}  // namespace game::marriage
