#pragma once

#include "app/extension/mvc/Screen.h"

namespace game::developer {

/// The developer panel.
inline constexpr Screen<> ASSIST{"Assist"};

}  // namespace game::developer
