#pragma once

#include <string>

#include "app/extension/mvc/Screen.h"

/// The developers' screens.
namespace game::developer {

inline constexpr Screen<> TEST_SCENE{"Test"};
struct BagOptions {
    std::string title;  ///< empty: the layout's own
};
inline constexpr Screen<BagOptions> TEST_BAG{"TestBag"};

}  // namespace game::developer
