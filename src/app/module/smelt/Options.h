#pragma once

#include <cstdint>
#include <string>

#include "app/extension/mvc/Screen.h"

/// The smelter.
namespace game::smelt {

struct SmeltOptions {
    struct Target {
        std::string name = "forge";  ///< the tab: "forge", "melt", "reborn" or "meltcard"
        int64_t id = 0;              ///< the equipment that the forge shows
    };
    Target target;
};
inline constexpr Screen<SmeltOptions> SMELT{"Smelt"};

}  // namespace game::smelt
