#pragma once

#include "engine/scene/Node.h"

namespace engine::debug {

/// Draws a red line of one pixel around what a node covers, above everything else.
void outline(const NodePtr& node, bool shown = true);

/// The same around many nodes at once.
enum class Outlined { None, Touchable, All };
void outlineAll(Outlined which);

}  // namespace engine::debug
