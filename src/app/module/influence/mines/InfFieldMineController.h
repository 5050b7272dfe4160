#pragma once

#include "app/module/influence/InfluenceHelpers.h"

namespace game::influence {

/// A mine in the field with its holder or guard, to be taken until it runs out.
class InfFieldMineController : public WarPopup {
    void viewDidLoad() override;
    void init() override;
    void tick() override;

    void showAttacks();
    void attack();

    WarMine mine_;
};

}  // namespace game::influence
