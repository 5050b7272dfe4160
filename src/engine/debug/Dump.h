#pragma once

#include <string>

#include "engine/scene/Node.h"

namespace engine::debug {

/// A tree as text, one line a node, indented. What a node has by default is left out:
///
///     panel "bag" at 568, 320 size 960 x 640
///         button "close" at 940, 620 size 48 x 48 hidden  View/Common/close.png
std::string dump(const Node& node);
/// The same as JSON, children inside their parents.
std::string dumpJson(const Node& node);

}  // namespace engine::debug
