#pragma once

#include <cstdint>
#include <functional>

#include "engine/base/Geometry.h"

namespace engine {

/// One finger (or the mouse button) on its way, in screen points.
struct Touch {
    int finger = 0;
    Vec2 start;
    Vec2 previous;
    Vec2 position;

    Vec2 delta() const { return position - previous; }
};

/// The numbers are those that screens get.
enum class TouchPhase {
    Began = 0,
    Moved = 1,
    Ended = 2,      ///< released inside
    Cancelled = 3,  ///< released outside, or taken away
};

/// Handlers on a plain node. A listener that takes a touch gets all its moves and its end.
struct TouchListener {
    std::function<bool(const Touch&)> began = {};
    std::function<void(const Touch&)> moved = {};
    std::function<void(const Touch&)> ended = {};
    std::function<void(const Touch&)> cancelled = {};
    bool swallow = true;  ///< hides the touches that it took from everything behind it
};

/// What a node hides from those behind it when it takes a touch.
enum class Swallow : uint8_t {
    Auto,  ///< everything but the scrolling widgets around it, so that lists still scroll
    Yes,
    No,
};

/// Hears a touch that its node took, from the beginning to the end.
using TouchHandler = std::function<void(TouchPhase, const Touch&)>;

}  // namespace engine
