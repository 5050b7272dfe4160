#pragma once

#include "app/extension/mvc/Screen.h"

/// The friends' screens.
namespace game::friends {

inline constexpr Screen<> FRIEND{"Friend"};

}  // namespace game::friends
