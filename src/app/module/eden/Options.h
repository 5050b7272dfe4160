#pragma once

#include "app/extension/mvc/Screen.h"

/// The cat gates and the cat lab.
namespace game::eden {}  // namespace game::eden
