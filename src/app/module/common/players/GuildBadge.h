#pragma once

#include "engine/scene/Node.h"

namespace game::common {

/// A guild's badge on a picture of the layout, which hides for a number that is no badge's.
void showBadge(engine::Node& picture, int icon, bool big = false);

}  // namespace game::common
