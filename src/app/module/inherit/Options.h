#pragma once

#include "app/extension/mvc/Screen.h"

/// The inheritance screens.
namespace game::inherit {}  // namespace game::inherit
