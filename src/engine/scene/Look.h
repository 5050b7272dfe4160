#pragma once

#include <cstdint>
#include <optional>

#include "engine/base/Color.h"
#include "engine/base/Geometry.h"

namespace engine {

/// What replaces the plain shader. Of several that reach a node the first in this order counts.
struct Effect {
    enum Kind : uint8_t { None, Grey, Blur, Outline };

    Effect(Kind kind) : Effect(kind, kind == Blur ? 10 : 1) {}
    Effect(Kind kind, uint8_t radius, Color color = BLACK)
        : kind(kind), radius(radius), color(color) {}
    bool operator==(const Effect&) const = default;

    Kind kind;
    uint8_t radius;  ///< of a blur or an outline, in pixels of the picture
    Color color;     ///< of an outline
};

/// How a node's picture appears: what its parents hand down, and what it adds itself.
struct Look {
    Transform transform;  ///< from the node's space to screen points
    double opacity = 1;
    double red = 1, green = 1, blue = 1;
    std::optional<Effect> effect;

    /// The same for a part of the picture that has a colour of its own.
    Look tinted(Color color) const {
        Look look = *this;
        look.red *= color.r / 255.0;
        look.green *= color.g / 255.0;
        look.blue *= color.b / 255.0;
        look.opacity *= color.a / 255.0;
        return look;
    }
    void add(const std::optional<Effect>& more) {
        if (more && (!effect || more->kind < effect->kind)) effect = more;
    }
};

}  // namespace engine
