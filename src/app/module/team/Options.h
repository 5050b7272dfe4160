#pragma once

#include "app/extension/mvc/Screen.h"

/// The formation screens.
namespace game::team {}  // namespace game::team
