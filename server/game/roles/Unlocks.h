#pragma once

#include <cstdint>

#include "server/game/Role.h"

namespace server {

/// Whether the role has reached the story event and the level that a row of Function asks for.
bool isUnlocked(Role& role, int64_t function);

}  // namespace server
