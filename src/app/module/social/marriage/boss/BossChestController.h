#pragma once

#include "app/module/challenge/worldboss/WorldBossChestUIController.h"

namespace game::marriage {

/// What the damage of a fight against the wedding boss earns.
class BossChestController : public challenge::WorldBossChestUIController {
    void init() override;
};

}  // namespace game::marriage
