#pragma once

#include "app/extension/mvc/Screen.h"

/// The hunting ladder.
namespace game::hunting {

inline constexpr Screen<> HUNTING_SHOP{"HuntingShop"};

}  // namespace game::hunting
