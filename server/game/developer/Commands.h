#pragma once

#include <string_view>

#include "server/game/Role.h"

/// What the developer panel sends as lines of chat: "//addexp=N" and "//additem=ID,N".
namespace server {

/// Refuses an unknown or misspelt one.
void runCommand(Role& role, std::string_view words, pb::ResourceSync& sync);

}  // namespace server
