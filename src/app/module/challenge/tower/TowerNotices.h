#pragma once

#include "app/extension/mvc/PopupBaseView.h"

namespace game::tower {

/// Points a player who is short of diamonds to the store.
class TowerRecharge : public PopupBaseView {
    void viewDidLoad() override;
};

/// A word on where starstones are spent.
class TowerShop : public PopupBaseView {};

}  // namespace game::tower
