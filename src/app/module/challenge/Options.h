#pragma once

#include "app/extension/mvc/Screen.h"

/// The challenge hub, the devil trials and the world boss.
namespace game::challenge {

inline constexpr Screen<> PVE_MENU{"PveMenu"};

}  // namespace game::challenge
