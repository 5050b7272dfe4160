#pragma once

#include "app/extension/mvc/View.h"

namespace game::town {

/// Coins, diamonds and stamina at the top of the menu, with the buttons that buy more.
class MainMoneyUI : public View {
public:
    MainMoneyUI();

private:
    void entered() override;
    void onUpdateMoney();
    /// After a delay, stamina that flies here has arrived, and the number swells.
    void onUpdatePower(double delay);
    void shakePower();
};

}  // namespace game::town
