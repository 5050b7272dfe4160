#pragma once

#include <cstdint>
#include <string>

namespace game {

/// "Spine/10010050/10010050": a figure, or what it wears, has a folder of its own, and its files
/// bear the same name.
std::string figureFile(const char* folder, int64_t id);

/// Whether a character has a figure of its own.
bool isCharacterResExist(int64_t character);

}  // namespace game
