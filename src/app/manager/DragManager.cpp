/*
 * Makes a node follow the finger through its touch listener. The Draggable attachment marks the
 * nodes that `regist` has taken, so that a second call is refused.
 */
#include "app/manager/DragManager.h"

#include "engine/base/Log.h"

namespace game::drag {

namespace {

/// Marks a draggable node.
struct Draggable {};

}  // namespace

bool regist(engine::Node& node, bool once) {
    if (node.attached<Draggable>()) {
        engine::logInfo("drag", "[DragManager]: regist canceled, node already registed.");
        return false;
    }
    node.attach<Draggable>();
    const auto move = [&node](const engine::Touch& touch) {
        // A node at {100, 50} goes to {105, 47} when the finger moves by {5, -3}.
        node.setPosition(node.position() + touch.delta());
    };
    const auto end = [&node, once](const engine::Touch&) {
        if (once) unregist(node);
    };
    node.setTouchListener(
        {.began = [&node](const auto& touch) { return node.containsScreenPoint(touch.position); },
         .moved = move,
         .ended = end,
         .cancelled = end});
    return true;
}

void unregist(engine::Node& node) {
    // On a node without the mark, a touch listener set by other code stays in place.
    if (!node.attached<Draggable>()) return;
    node.dropAttached<Draggable>();
    node.removeTouchListener();
}

}  // namespace game::drag
