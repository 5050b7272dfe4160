#pragma once

#include "app/extension/mvc/Screen.h"

/// The equipment screens.
namespace game::equip {}  // namespace game::equip
