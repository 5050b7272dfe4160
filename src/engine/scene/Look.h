#pragma once

#include <cstdint>

#include "engine/base/Color.h"
#include "engine/base/Geometry.h"

namespace engine {

/// What replaces the plain shader. Of several that reach a node the first in this order counts.
enum class Effect : uint8_t { None = 1, Grey = 2, Blur = 4, Outline = 8 };

/// How a node's picture appears: what its parents hand down, and what it adds itself.
struct Look {
    Transform transform;  ///< from the node's space to screen points
    double opacity = 1;
    double red = 1, green = 1, blue = 1;
    uint8_t effects = 0;  ///< a set of Effect

    /// The same for a part of the picture that has a colour of its own.
    Look tinted(Color color) const {
        Look look = *this;
        look.red *= color.r / 255.0;
        look.green *= color.g / 255.0;
        look.blue *= color.b / 255.0;
        look.opacity *= color.a / 255.0;
        return look;
    }
    Effect effect() const { return effects ? Effect(effects & -effects) : Effect::None; }
};

}  // namespace engine
