#pragma once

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

/// What a widget hides from the nodes behind it when it takes a touch.
enum class Swallow {
    Auto,  ///< everything but the scrolling widgets around it, so that lists still scroll
    Yes,
    No,
};

/// The part of a widget that the touch dispatcher talks to. A widget with touch on takes every
/// touch that begins inside its content and inside every clip above it.
class TouchWidget {
public:
    virtual ~TouchWidget() = default;
    virtual bool touchable() const = 0;
    virtual Swallow swallow() const = 0;
    virtual bool scrolls() const { return false; }
    virtual void touched(TouchPhase phase, const Touch& touch) = 0;
};

}  // namespace engine
