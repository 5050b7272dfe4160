#pragma once

#include "app/extension/Call.h"
#include "engine/scene/Node.h"

namespace game::ex {

/// Hangs on a node that got handlers from the kit: it tells taps from long presses.
struct KitPress {
    Call<engine::TouchPhase, const engine::Touch&> touched;
    Call<engine::Node&> clicked, pressed, released;

    /// The node's own one, made on first use.
    static KitPress& of(engine::Node& node);

private:
    void hear(engine::Node& node, engine::TouchPhase phase, const engine::Touch& touch);
    void end(engine::Node& node, bool inside);

    engine::TimerSet waiting_;
    bool held_ = false;  ///< long enough
};

}  // namespace game::ex
