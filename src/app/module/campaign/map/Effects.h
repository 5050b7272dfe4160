#pragma once

#include <string>

#include "engine/scene/Node.h"

namespace game::campaign {

/// Loops "FOLDER/NAME/NAME.gaf" of the effects round the middle of a node; as light when its name
/// ends in "_Add" or "_add".
engine::Node& loopEffect(engine::Node& parent, const std::string& folder, const std::string& name);
/// The whole path of such a file.
std::string effectFile(const std::string& folder, const std::string& name);

}  // namespace game::campaign
