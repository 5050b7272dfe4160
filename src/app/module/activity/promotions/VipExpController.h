#pragma once

#include "app/extension/mvc/Controller.h"

namespace game::activity {

/// For how many days the VIPs' gift can be collected now.
int64_t daysOfGifts();

/// The VIPs' daily gift, which adds up over the days that it isn't claimed.
class VipExpController : public Controller {
    void viewDidLoad() override;
    void onEnter() override;
    void onLoginSuccess() override { refresh(); }

    void refresh();
    void showProgress();
    void claim();
};

}  // namespace game::activity
