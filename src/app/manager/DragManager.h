#pragma once

#include "engine/scene/Node.h"

namespace game::drag {

/// Lets a finger drag a node about, with `once` only until it is let go. False when it is draggable
/// already.
bool regist(engine::Node& node, bool once = false);
void unregist(engine::Node& node);

}  // namespace game::drag
