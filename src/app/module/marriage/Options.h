#pragma once

#include "app/extension/mvc/Screen.h"

/// The marriage screens.
namespace game::marriage {

inline constexpr Screen<> MARRIAGE_NOTIFY{"MarriageNotify"};

}  // namespace game::marriage
