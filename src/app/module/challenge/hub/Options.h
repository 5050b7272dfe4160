#pragma once

#include "app/extension/mvc/Screen.h"

/// The challenge hub, from which the modes beside the campaign are reached.
namespace game::challenge {

inline constexpr Screen<> PVE_MENU{"PveMenu"};

}  // namespace game::challenge
