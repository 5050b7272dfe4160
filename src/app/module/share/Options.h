#pragma once

#include "app/extension/mvc/Screen.h"

/// Sharing a picture.
namespace game::share {}  // namespace game::share
