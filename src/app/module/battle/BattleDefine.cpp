/*
 * Gives the margin beside the fight's strip, from the current screen width.
 */
#include "app/module/battle/BattleDefine.h"

#include "engine/scene/Director.h"

namespace game::battle {

double offsetX() { return (engine::director().screen().width - combat::FIELD_WIDTH) / 2; }

}  // namespace game::battle
