#pragma once

#include "app/extension/mvc/Screen.h"

/// What tutorials show.
namespace game::guide {}  // namespace game::guide
