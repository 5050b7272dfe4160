#pragma once

#include "app/extension/mvc/PopupBaseView.h"

namespace game::activity {

/// The gift for the first recharge: advertised before it, claimed after it.
class ActivityFirstAPop : public PopupBaseView {
    void viewDidLoad() override;
    void init() override;
    void onEnter() override;
    void onLoginSuccess() override { updateButtons(); }

    void showGift();
    void updateButtons();
    void claim();

    int64_t pet_ = 0;
};

}  // namespace game::activity
