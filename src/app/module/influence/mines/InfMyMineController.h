#pragma once

#include "app/manager/SubController.h"
#include "app/module/common/controls/TabBar.h"
#include "app/module/common/lists/CellList.h"

namespace game::influence {

/// The player's own side of the war: his mine's stages, his faction and its boxes.
class InfMyMineController : public SubController {
public:
    InfMyMineController();

private:
    void viewDidLoad() override;
    void init() override;
    void onEnter() override;
    void onBtnHelpClick() override;
    void adjust(ScreenOptions& options) override { options.swallow = true; }

    void showTab(int tab);

    void showOutput();
    void buildPages();
    void turnPage(int by);
    void showArrows();

    void showFaction();
    void donate();

    void showBoxes();
    void showDot();
    void openBox(int64_t box);

    common::TabBar* tabs_ = nullptr;
    common::CellList<int64_t>* boxes_ = nullptr;
};

}  // namespace game::influence
