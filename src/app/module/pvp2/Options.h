#pragma once

#include "app/extension/mvc/Screen.h"

/// The team competition.
namespace game::pvp2 {}  // namespace game::pvp2
