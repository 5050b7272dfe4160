#pragma once

#include "app/extension/mvc/Controller.h"

namespace game::activity {

/// The VIPs' daily gift, which adds up over the days that it isn't claimed.
class VipExpController : public Controller {
    void viewDidLoad() override;
    void onEnter() override;

    void refresh();
    void showProgress();
    void claim();
};

}  // namespace game::activity
