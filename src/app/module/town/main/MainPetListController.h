#pragma once

#include <vector>

#include "app/extension/mvc/PopupBaseView.h"
#include "app/model/goods/IconData.h"
#include "app/module/common/lists/CellList.h"

namespace game::town {

/// The choice of the two pets who walk behind the leader.
class MainPetListController : public PopupBaseView {
private:
    void viewDidLoad() override;
    void init() override;
    void closeSelf() override { popSelf(); }

    bool isSelected(int64_t pet) const;
    void toggle(int64_t pet);
    void showSelection();
    void save();

    common::CellList<IconData>* list_ = nullptr;
    std::vector<int64_t> selection_;  ///< in the order in which they were chosen
};

}  // namespace game::town
