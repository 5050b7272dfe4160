#pragma once

#include <cstdint>

#include "server/game/Role.h"

namespace server {

/// Whether a function is open to the role by now, by the rule of UnlockRules.h.
bool isUnlocked(Role& role, int64_t function);

}  // namespace server
