#pragma once

#include "app/extension/mvc/Screen.h"

/// The leaderboards.
namespace game::rank {}  // namespace game::rank
