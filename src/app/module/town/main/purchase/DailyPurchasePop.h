#pragma once

#include "app/extension/mvc/PopupBaseView.h"

namespace game::town {

/// What the purchases of coins and of stamina have in common: so many a day, and more for VIPs.
class DailyPurchasePop : public PopupBaseView {
protected:
    virtual void redraw() = 0;
    /// Shows "openPanel" while purchases are left, else "closePanel".
    void showPanel(int left);

    void viewDidLoad() override;

private:
    void onEnter() override;
    void onLoginSuccess() override { redraw(); }
    void closeSelf() override { popSelf(); }
};

}  // namespace game::town
