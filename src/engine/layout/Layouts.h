#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Node.h"

/// The trees of nodes that screens are built of, from files like "View/PetUI/PetCell.csb":
/// LAYOUTS.md says what they hold. A file is read once; faults are logged with the file, the node
/// and the key.
namespace engine::layouts {

/// A fresh tree, or null when the file is missing or broken. Without a size the root has its own in
/// the file, or else the screen's.
NodePtr load(std::string_view name, std::optional<Size> size = {});
/// The file that a tree, or an embedded part of one, was loaded from; else empty.
std::string fileOf(const Node& root);

/// What a layout and those embedded in it will show, to be loaded beforehand.
struct Assets {
    std::vector<std::string> pictures, flipBooks, skeletons;
};
Assets assets(std::string_view file);

/// A text like "@bag" in a layout stands for what this gives for "bag"; null is a logged error.
using Strings = std::function<const std::string*(std::string_view key)>;
void useStrings(Strings lookUp);

/// An animation of a layout, the first one when the name is empty. It moves the nodes that have the
/// names in the file below whatever node it runs on, and tells of each frame event that it passes.
Action timeline(std::string_view file, std::string_view name = {},
                std::function<void(const std::string& event)> onEvent = {});
/// Sets all that the timeline changes to its last values, at once.
void showEnd(Node& node, std::string_view file, std::string_view name = {});

/// Reads all files anew when they are next asked for: after an update of the game's files.
void forget();

}  // namespace engine::layouts
