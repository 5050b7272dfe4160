#pragma once

#include <vector>

#include "app/config/table/Values.h"
#include "engine/scene/Node.h"

/// Amounts side by side behind the icons of their items, at a holder's position and in place of the
/// last such line.
namespace game::common {

/// "12", also of what there is none.
void showAmounts(engine::Node& holder, const std::vector<ItemCount>& amounts, double fontSize = 28,
                 engine::Vec2 anchor = engine::anchor::CENTER);

/// "+12", of what there is any; null for no line at all.
engine::Node* showGains(engine::Node& holder, const std::vector<ItemCount>& gains);

}  // namespace game::common
