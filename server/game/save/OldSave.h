#pragma once

#include <filesystem>
#include <vector>

#include "server/game/save/Journal.h"

namespace server {

/// What is in "world.save", where servers kept their world before there was a database. Throws
/// Database::Fault when the file is damaged or newer.
std::vector<StateRow> readOldSave(const std::filesystem::path& file);

}  // namespace server
