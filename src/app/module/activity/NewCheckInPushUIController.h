#pragma once

#include "app/extension/mvc/Controller.h"
#include "app/module/activity/SevenDays.h"

namespace game::activity {

/// A new player's seven days as a pop-up, which fetches their state itself.
class NewCheckInPushUIController : public Controller {
    void viewDidLoad() override;
    void onEnter() override;

    std::shared_ptr<SevenDays> days_;
};

}  // namespace game::activity
