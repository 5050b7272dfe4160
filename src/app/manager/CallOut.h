#pragma once

#include <optional>

#include "app/extension/mvc/Controller.h"

namespace game::ex {

/// Small screens that stand beside a widget while the player holds a finger on it:
///
///     view().clicks().addLongPress(coins, [&](bool pressed) {
///         if (!pressed) return ex::CallOut::hide(common::ORUN_TIP);
///         ex::CallOut::show(coins, common::ORUN_TIP, {.size = Size{200, 40}}, ex::CallOut::DOWN);
///     }, 0.2);
class CallOut {
public:
    enum Direction {
        AUTO,  ///< the first side with room: above, below, left, right
        LEFT,
        RIGHT,
        UP,
        DOWN,
        HORIZONTAL,  ///< left if there is room, else right
        VERTICAL,    ///< above if there is room, else below
    };

    /// One that is open already stays where it is. Null when the screen doesn't open.
    static Controller* show(engine::Node& anchor, ScreenName name, ScreenOptions options = {},
                            Direction direction = AUTO);
    static void hide(ScreenName name);
    static Controller* has(ScreenName name);

    /// The middle of a box beside an anchor on the screen; nothing when no side has room. A side
    /// that is asked for by name needs none.
    static std::optional<engine::Vec2> place(engine::Rect anchor, engine::Size box,
                                             Direction direction);
};

}  // namespace game::ex
