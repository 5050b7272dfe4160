#pragma once

#include "app/config/campaign/Fortress.h"
#include "app/extension/mvc/View.h"

/// The stars won in an area, and its chests along a bar; all in the panel below the area.
namespace game::campaign {

void showStarBar(engine::Node& panel, const FortressRow& area);
/// Counted from 1; null when there is none.
View* starChestView(const engine::Node& panel, int number);

}  // namespace game::campaign
