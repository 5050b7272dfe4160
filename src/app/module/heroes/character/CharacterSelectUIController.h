#pragma once

#include <set>
#include <vector>

#include "app/extension/mvc/Controller.h"
#include "app/model/goods/IconData.h"
#include "app/model/heroes/CharacterRecord.h"
#include "app/module/common/lists/CellList.h"

namespace game::character {

/// A grid of the player's heroes, of which another screen wants one or several.
class SelectUIController : public Controller {
    void adjust(ScreenOptions& options) override;
    void viewDidLoad() override;
    void init() override;

    void choose(int position);
    void showCount();
    void confirm();

    common::CellList<IconData>* grid_ = nullptr;
    std::vector<CharacterRecord> heroes_;
    std::set<int> chosen_;  ///< positions in the grid, from 0
};

}  // namespace game::character
