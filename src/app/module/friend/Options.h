#pragma once

#include "app/extension/mvc/Screen.h"

/// The friends' screens.
namespace game::friends {}  // namespace game::friends
