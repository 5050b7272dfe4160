#pragma once

#include <filesystem>
#include <vector>

namespace game {

/// Where the game's resources lie: what is kept by hand, and beside the program what the build made
/// of it. In a package both are one folder.
std::vector<std::filesystem::path> resourceFolders();

/// Lets the engine find them.
void useResources();

}  // namespace game
