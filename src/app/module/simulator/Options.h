#pragma once

#include "app/extension/mvc/Screen.h"

/// The character viewer.
namespace game::simulator {

inline constexpr Screen<> SIMULATOR{"Simulator"};

}  // namespace game::simulator
