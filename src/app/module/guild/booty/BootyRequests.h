#pragma once

#include <cstdint>

#include "engine/ui/Button.h"

namespace game::guild {

/// The hours at which the queues are served.
constexpr int SHARING_HOURS[] = {21, 22};

/// Applies for an item, or gives up the place in its queue; asks first where a place is lost. What
/// comes of it is told by GUILD_BOOTY_CELL_CHANGED.
void toggleApplication(engine::Node& screen, int64_t item);

/// Tells on the button for that which of the two it would be now.
void showApplication(engine::Button& button, int64_t item, TextName apply = "common.apply_button");

}  // namespace game::guild
