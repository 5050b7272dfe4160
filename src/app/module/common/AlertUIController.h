#pragma once

#include "app/module/common/MessageUIController.h"

namespace game::common {

/// A question to be confirmed or cancelled; see GameManager::showQes.
class AlertUIController : public MessageUIController {
    void viewDidLoad() override;
    bool popSelfBySystem() override;
    void init() override;
};

}  // namespace game::common
