#pragma once

#include <optional>

#include "app/config/goods/ItemRules.h"
#include "app/extension/mvc/PopupBaseView.h"
#include "app/module/common/goods/AmountStepper.h"
#include "app/module/common/lists/CellList.h"
#include "app/module/goods/bag/Options.h"

namespace game::bag {

/// Opens boxes for one of the sets that they offer at the leader's level.
class UseSelectorController : public PopupBaseView {
    void viewDidLoad() override;
    void init() override;

    void redraw();
    void fillRow(View& row, const BoxChoice& choice);
    void choose(int index);
    void useBoxes();

    BagEntry left_;
    int chosen_ = 0;  ///< see BoxChoice::index
    common::CellList<BoxChoice>* list_ = nullptr;
    common::AmountStepper* amount_ = nullptr;
};

/// Turns an item into one of the things that it holds, or only shows them.
class ItemSelector : public PopupBaseView {
    void viewDidLoad() override;
    void init() override;

    void fillCell(View& cell, const ItemCount& thing, int place);
    void useItems();

    int chosen_ = 0;  ///< from 1
    common::CellList<ItemCount>* list_ = nullptr;
    common::AmountStepper* amount_ = nullptr;
};

/// Makes cards from their fragments.
class BagFragMergeUIController : public PopupBaseView {
    void viewDidLoad() override;
    void init() override { redraw(); }

    int64_t fragment() const { return arguments(BAG_FRAG_MERGE).itemData.id; }
    void redraw();
};

}  // namespace game::bag
