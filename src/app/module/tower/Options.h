#pragma once

#include "app/extension/mvc/Screen.h"

/// The tower.
namespace game::tower {}  // namespace game::tower
