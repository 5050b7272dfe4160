#pragma once

#include <optional>

#include "app/config/goods/BagRules.h"
#include "app/manager/SubController.h"
#include "app/module/common/controls/TabBar.h"
#include "app/module/common/lists/CellList.h"
#include "app/module/goods/bag/Options.h"

namespace game::bag {

/// All that the player has and doesn't wear, by kinds, and what can be done with the chosen thing.
class BagUIController : public SubController {
public:
    BagUIController() : SubController({.title = "View/Common/txt/common_txt_bag.png"}) {}

private:
    void viewDidLoad() override;
    void init() override;
    void onEnter() override;
    void onLoginSuccess() override { redraw(); }

    /// In the next frame, however often it is called until then.
    void redraw();
    void rebuild();
    void fillCell(View& cell, const BagEntry& entry);
    void select(const BagEntry& entry);
    void showDetail();
    void showButtons(const ItemConfig& config);
    void showGains(const ItemRow* item);
    void sale();

    common::TabBar* tabs_ = nullptr;
    common::CellList<BagEntry>* list_ = nullptr;
    std::optional<BagTab> tab_;  ///< that the list shows
    std::optional<BagEntry> selected_;
};

}  // namespace game::bag
