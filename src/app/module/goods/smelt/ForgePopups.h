#pragma once

#include "app/extension/mvc/Controller.h"
#include "app/module/common/lists/CellList.h"

namespace game {
struct EquipRow;
}
namespace game::common {
class TabBar;
}

namespace game::smelt {

/// "SmeltEquipSelect": all that can be forged, by quality and slot.
class SmeltEquipSelectUIController : public Controller {
public:
    GuideButton getGuideButton(std::string_view name) override;

protected:
    void viewDidLoad() override;
    void init() override;

private:
    void filter();
    void fill(View& cell, const EquipRow& row);

    common::TabBar *qualities_ = nullptr, *slots_ = nullptr;
    common::CellList<const EquipRow*>* list_ = nullptr;
    int64_t first_ = 0;  ///< what a tutorial wants at the top
};

/// "SmeltEquipPreview": the leader in a piece that he hasn't got yet.
class EquipPreviewUIController : public Controller {
protected:
    void viewDidLoad() override;
    void init() override;
};

}  // namespace game::smelt
