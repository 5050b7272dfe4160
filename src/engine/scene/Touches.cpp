/*
 * Offers a new touch to the nodes, front to back, and passes the later moves and the end of that
 * finger to those that took it. `began` adds to the shared list `takers` and `moved` updates the
 * touches in it; `ended`, `cancelAll`, `takeOver` and `checkReceivers` take entries out before
 * they tell them. One node may stand there twice, as a widget and through its listener. Handlers
 * may change the list while they run, so they are called from loops over separate vectors.
 */
#include "engine/scene/Touches.h"

#include <algorithm>

#include "engine/base/Errors.h"
#include "engine/scene/Director.h"
#include "engine/scene/TextInput.h"

namespace engine {

namespace {

/// A receiver that took a touch and follows it to its end: the node itself, which takes what begins
/// in its content, or the listener on it.
struct Taker {
    // Weak, so that a held finger doesn't keep a removed node alive; readers must expect null.
    std::weak_ptr<Node> node;
    bool widget;
    Touch touch;
};

// For one finger front first, since `began` appends in that order and `takeOut` keeps it.
std::vector<Taker> takers;

// `began` asks this again for each node found, because a handler called before it for the same
// touch may have hidden or disabled the node.
bool receives(const Node& node, bool widget) {
    if (!node.shown()) return false;
    return widget ? node.touch() && node.enabled() : node.touchListener() != nullptr;
}

// For a listener, any phase but Moved and Ended counts as cancelled, so Began must not come this
// way; `began` calls that handler itself.
void tell(const Taker& taker, TouchPhase phase) {
    const NodePtr node = taker.node.lock();
    if (!node) return;
    guarded([&] {
        if (taker.widget) return node->touched(phase, taker.touch);
        if (!node->touchListener()) return;
        const TouchListener listener = *node->touchListener();  // it may remove itself
        const auto& handler = phase == TouchPhase::Moved   ? listener.moved
                              : phase == TouchPhase::Ended ? listener.ended
                                                           : listener.cancelled;
        if (handler) handler(taker.touch);
    });
}

/// Every node that could take a touch at this point, front to back.
void collect(const NodePtr& node, Vec2 point, std::vector<std::pair<NodePtr, bool>>& found) {
    if (!node->visible()) return;
    const auto& children = node->children();
    // Children must be sorted by rising z: with -1, 0 and 2 the order is 2, 0, the node itself,
    // then -1.
    auto child = children.rbegin();
    for (; child != children.rend() && (*child)->z() >= 0; ++child) collect(*child, point, found);
    if (node->touch() && node->enabled() && node->containsScreenPoint(point))
        found.emplace_back(node, true);
    // No test of the point here: a listener is offered touches anywhere and decides in its
    // `began`.
    if (node->touchListener()) found.emplace_back(node, false);
    for (; child != children.rend(); ++child) collect(*child, point, found);
}

// The whole overlay comes before the scene. The shared pointers keep the nodes alive while
// handlers run.
std::vector<std::pair<NodePtr, bool>> receivers(Vec2 point) {
    std::vector<std::pair<NodePtr, bool>> found;
    collect(director().overlay().shared_from_this(), point, found);
    if (director().scene() && director().sceneShown()) collect(director().scene(), point, found);
    return found;
}

bool clippedAway(const Node& node, Vec2 point) {
    for (const Node* above = node.parent(); above; above = above->parent())
        if (!above->showsPoint(point)) return true;
    return false;
}

/// What of a touch that was taken still reaches the nodes behind.
struct Shadow {
    bool swallowed = false;
    // The first taker with Auto; `hides` measures all later nodes by it. The raw pointer holds as
    // long as the caller's list of receivers does.
    const Node* onlyScrollersAround = nullptr;

    // If a button in a list takes a touch with Auto, the list still gets it, as it scrolls and
    // contains the button. A second button behind them doesn't, nor does a listener.
    bool hides(const NodePtr& node, bool widget) const {
        if (swallowed) return true;
        if (!onlyScrollersAround) return false;
        return !widget || !node->scrolls() || !onlyScrollersAround->isWithin(*node);
    }
    void add(const NodePtr& node, Swallow swallow) {
        if (swallow == Swallow::Yes) swallowed = true;
        if (swallow == Swallow::Auto && !onlyScrollersAround) onlyScrollersAround = node.get();
    }
};

// The finger isn't compared, so a receiver that follows one finger can't take a second.
bool follows(const Node& node, bool widget) {
    return std::any_of(takers.begin(), takers.end(), [&](const Taker& taker) {
        return taker.widget == widget && taker.node.lock().get() == &node;
    });
}

// The test runs twice over the list, so it must answer the same both times and change nothing.
template <class Test>
std::vector<Taker> takeOut(Test test) {
    std::vector<Taker> out;
    for (const Taker& taker : takers)
        if (test(taker)) out.push_back(taker);
    std::erase_if(takers, test);
    return out;
}

std::string nameOf(const Node& node) {
    return node.name().empty() ? std::string(node.kind()) : node.name();
}

}  // namespace

namespace touches {

std::vector<std::string> began(int finger, Vec2 point) {
    textInput::tapped(point);
    const auto found = receivers(point);
    std::vector<std::string> names;
    Shadow shadow;
    for (const auto& [node, widget] : found) {
        if (!receives(*node, widget) || shadow.hides(node, widget)) continue;
        if (widget && clippedAway(*node, point)) continue;
        if (follows(*node, widget)) {  // busy with another finger, it still covers what is behind
            if (widget) shadow.add(node, node->swallow());
            continue;
        }
        const Touch touch{finger, point, point, point};
        if (widget) {
            shadow.add(node, node->swallow());
            // Entered before it hears Began, so that its handler already finds itself among the
            // holders. A listener is entered only after it has said yes.
            takers.push_back({node, true, touch});
            names.push_back(nameOf(*node));
            guarded([&, &taker = *node] { taker.touched(TouchPhase::Began, touch); });
        } else {
            const TouchListener listener = *node->touchListener();
            bool taken = false;
            guarded([&] { taken = listener.began && listener.began(touch); });
            if (!taken) continue;
            // Stronger than a widget's Auto: scrolling widgets around the node are hidden too.
            if (listener.swallow) shadow.add(node, Swallow::Yes);
            takers.push_back({node, false, touch});
            names.push_back(nameOf(*node));
        }
    }
    return names;
}

void moved(int finger, Vec2 point) {
    // Receivers hidden or disabled since the last event get their Cancelled first and no further
    // move.
    checkReceivers();
    std::vector<Taker> told;
    for (Taker& taker : takers) {
        if (taker.touch.finger != finger || taker.touch.position == point) continue;
        taker.touch.previous = taker.touch.position;
        taker.touch.position = point;
        told.push_back(taker);
    }
    for (const Taker& taker : told) {
        const NodePtr node = taker.node.lock();
        // An earlier handler in this loop may have cancelled this taker, for example through
        // `takeOver`; a move must not follow its Cancelled.
        if (node && follows(*node, taker.widget)) tell(taker, TouchPhase::Moved);
    }
}

void ended(int finger, Vec2 point) {
    // Brings `previous` and `position` up to the point of release before the end is told.
    moved(finger, point);
    for (const Taker& taker : takeOut([&](const Taker& t) { return t.touch.finger == finger; })) {
        const NodePtr node = taker.node.lock();
        // Only widgets are cancelled by a release outside; a listener hears `ended` wherever the
        // finger goes up.
        const bool outside = taker.widget && node && !node->containsScreenPoint(point);
        tell(taker, outside ? TouchPhase::Cancelled : TouchPhase::Ended);
    }
}

void cancelAll() {
    for (const Taker& taker : std::exchange(takers, {})) tell(taker, TouchPhase::Cancelled);
}

// Listeners keep the finger, and so does a widget outside the scroller that doesn't scroll itself.
// Entries whose node is gone are dropped along the way.
void takeOver(int finger, Node& scroller) {
    const auto others = takeOut([&](const Taker& taker) {
        const NodePtr node = taker.node.lock();
        return taker.widget && taker.touch.finger == finger && node.get() != &scroller &&
               (!node || node->scrolls() || node->isWithin(scroller));
    });
    for (const Taker& taker : others) tell(taker, TouchPhase::Cancelled);
}

bool heldBelow(int finger, const Node& node) {
    return std::any_of(takers.begin(), takers.end(), [&](const Taker& taker) {
        const NodePtr holder = taker.node.lock();
        return taker.touch.finger == finger && taker.widget && holder &&
               holder->swallow() != Swallow::No && holder.get() != &node && holder->isWithin(node);
    });
}

NodePtr front(Vec2 point) {
    for (const auto& [node, widget] : receivers(point))
        if (widget && !clippedAway(*node, point)) return node;
    return nullptr;
}

// Follows the rules of `began` without calling handlers or changing `takers`. Widgets busy with
// another finger are included, although `began` would pass them over.
std::vector<NodePtr> reached(Vec2 point) {
    std::vector<NodePtr> widgets;
    Shadow shadow;
    for (const auto& [node, widget] : receivers(point)) {
        if (!widget || shadow.hides(node, widget) || clippedAway(*node, point)) continue;
        shadow.add(node, node->swallow());
        widgets.push_back(node);
    }
    return widgets;
}

// A node that took the finger both as a widget and through its listener is listed twice.
std::vector<NodePtr> holders(int finger) {
    std::vector<NodePtr> nodes;
    for (const Taker& taker : takers)
        if (NodePtr node = taker.node.lock(); node && taker.touch.finger == finger)
            nodes.push_back(std::move(node));
    return nodes;
}

void checkReceivers() {
    const auto gone = takeOut([](const Taker& taker) {
        const NodePtr node = taker.node.lock();
        return !node || !receives(*node, taker.widget);
    });
    for (const Taker& taker : gone) tell(taker, TouchPhase::Cancelled);
}

}  // namespace touches

}  // namespace engine
