#pragma once

#include "app/module/influence/InfluenceHelpers.h"

namespace game::influence {

/// The three world mines side by side.
class InfWorldMineController : public WarPopup {
    void viewDidLoad() override;
    void init() override;
    void tick() override;

    void showMines();
    void showMine(engine::Node& slot, const WarMine& mine);
    void attack(const WarMine& mine);

    std::string shownDay_;  ///< its rule, and the attacks left
};

}  // namespace game::influence
