#pragma once

#include <optional>

#include "app/extension/mvc/PopupBaseView.h"
#include "app/model/goods/EquipRecord.h"
#include "app/module/common/lists/CellList.h"

namespace game::activity {

/// The red pieces in the bag, of which the player picks one for the equipment exchange.
class EquipSelectorController : public PopupBaseView {
    using Slot = std::optional<EquipRecord>;

    void viewDidLoad() override;
    void init() override;

    common::CellList<Slot>* slots_ = nullptr;
};

}  // namespace game::activity
