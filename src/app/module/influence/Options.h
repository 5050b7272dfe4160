#pragma once

#include "app/extension/mvc/Screen.h"

/// The influence war.
namespace game::influence {}  // namespace game::influence
