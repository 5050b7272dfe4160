#pragma once

#include <vector>

#include "app/config/challenge/HuntingRules.h"
#include "engine/scene/Node.h"

namespace game::hunting {

/// Currencies and their amounts side by side at a holder's position, in place of the last line.
void showAmounts(engine::Node& holder, const std::vector<ItemCount>& amounts, double fontSize,
                 engine::Vec2 anchor = engine::anchor::CENTER);

}  // namespace game::hunting
