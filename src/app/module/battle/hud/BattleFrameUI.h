#pragma once

namespace game::battle {

class BattleController;

/// Lays the overlay of the battle's mode over the scene, if the mode has one.
void addBattleFrameUI(BattleController& scene);

}  // namespace game::battle
