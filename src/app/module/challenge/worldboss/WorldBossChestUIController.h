#pragma once

#include "app/config/challenge/BossRules.h"
#include "app/extension/mvc/Controller.h"
#include "app/module/common/lists/CellList.h"

namespace game::challenge {

/// What the damage of a fight against the world boss earns.
class WorldBossChestUIController : public Controller {
protected:
    void viewDidLoad() override;
    void init() override;

    common::CellList<DamageChest>* list_ = nullptr;
};

}  // namespace game::challenge
