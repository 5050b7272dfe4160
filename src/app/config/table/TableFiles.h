#pragma once

#include <filesystem>
#include <vector>

#include "app/config/table/Tables.h"

namespace game {

/// Reads tables from resource folders; the first folder that has the file wins, so that a table
/// kept by hand replaces a generated one. The texts are those of
/// `build.LANGUAGE`.
Tables::Source tableFiles(std::vector<std::filesystem::path> folders);

/// The same through the engine's search folders, where updates replace what came with the game.
Tables::Source gameTables();

}  // namespace game
