#pragma once

#include "app/extension/mvc/Screen.h"

/// The bag.
namespace game::bag {

inline constexpr Screen<> BAG{"Bag"};

}  // namespace game::bag
