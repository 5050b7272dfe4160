#pragma once

#include "app/extension/mvc/Screen.h"

/// The developers' screens.
namespace game::test {

inline constexpr Screen<> TEST_SCENE{"Test"};
inline constexpr Screen<> TEST_BAG{"TestBag"};

}  // namespace game::test
