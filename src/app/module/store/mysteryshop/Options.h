#pragma once

#include "app/extension/mvc/Screen.h"

/// The mystery shop.
namespace game::mysteryshop {

inline constexpr Screen<> MYSTERY_SHOP{"MysteryShop"};

}  // namespace game::mysteryshop
