#pragma once

#include <string>

#include "engine/scene/Node.h"

namespace game::common {

/// A lantern and a few words in the middle of a box that has nothing to show; without words
/// it says "Nothing here yet". A CellList does this by itself.
void showEmptyNotice(engine::Node& box, bool empty, const std::string& words = {});

}  // namespace game::common
