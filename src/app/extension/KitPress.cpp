/*
 * Tells taps from long presses on a node. A touch goes to the raw handler first; a finger that
 * stays put for HOLD_SECONDS calls pressed and, on leaving, released, while a shorter touch calls
 * clicked unless it is cancelled.
 */
#include "app/extension/KitPress.h"

namespace game::ex {

namespace {

constexpr double HOLD_SECONDS = 1, HOLD_MOVE = 10;

}  // namespace

KitPress& KitPress::of(engine::Node& node) {
    KitPress* press = node.attached<KitPress>();
    if (!press) press = &node.attach<KitPress>();
    node.onTouch([press, &node](engine::TouchPhase phase, const engine::Touch& touch) {
        press->hear(node, phase, touch);
    });
    return *press;
}

void KitPress::hear(engine::Node& node, engine::TouchPhase phase, const engine::Touch& touch) {
    touched(phase, touch);
    switch (phase) {
        case engine::TouchPhase::Began:
            // Without a pressed handler no timer runs, and a hold of any length ends as a click.
            if (!pressed) break;
            waiting_.once(HOLD_SECONDS, [this, &node] {
                held_ = true;
                pressed(node);
            });
            break;
        case engine::TouchPhase::Moved:
            // A finger at (6, 8) from its start is exactly 10 away and may still hold; at (8, 8)
            // the long press is off, but a click remains possible.
            if ((touch.position - touch.start).length() > HOLD_MOVE) waiting_.stopAll();
            break;
        case engine::TouchPhase::Ended:
            return end(node, true);
        case engine::TouchPhase::Cancelled:
            return end(node, false);
    }
}

void KitPress::end(engine::Node& node, bool inside) {
    waiting_.stopAll();
    // Cleared before the handler runs, so the next touch starts afresh. A cancelled long press
    // still gets its released.
    if (std::exchange(held_, false))
        released(node);
    else if (inside)
        clicked(node);
}

}  // namespace game::ex
