#pragma once

#include <functional>
#include <memory>
#include <utility>
#include <vector>

#include "engine/base/Color.h"
#include "engine/base/Geometry.h"
#include "engine/scene/Ease.h"

namespace engine {

class Node;

/// One run of an action on a node. It is asked for a moment of its time, mostly a little later than
/// the last one; under an easing time may also run back, or past the ends.
class ActionRun {
public:
    virtual ~ActionRun() = default;
    virtual void seek(Node& node, double time) = 0;
};

/// A recipe for something that happens to a node over time. One recipe can run on many nodes:
///
///     node->run(act::sequence(act::moveBy(0.3, {0, 20}).ease("backOut"), act::removeSelf()));
class Action {
public:
    using Start = std::function<std::unique_ptr<ActionRun>()>;
    Action(double duration, Start start) : duration_(duration), start_(std::move(start)) {}

    /// Seconds; endless for `act::forever`.
    double duration() const { return duration_; }
    std::unique_ptr<ActionRun> start() const { return start_(); }
    /// The same with its time bent; everything inside, waits and calls too, follows the curve.
    Action ease(Ease curve) const;

private:
    double duration_;
    Start start_;
};

/// The recipes. "To" reads its start when it begins; "by" adds its change to whatever else moves
/// the node.
namespace act {

Action moveTo(double seconds, Vec2 position);
Action moveBy(double seconds, Vec2 distance);
Action place(Vec2 position);
Action scaleTo(double seconds, double scale);
Action scaleTo(double seconds, double scaleX, double scaleY);
Action scaleXTo(double seconds, double scaleX);
Action scaleYTo(double seconds, double scaleY);
/// Turns the shorter way; exactly half a turn keeps its sign.
Action rotateTo(double seconds, double degrees);
Action rotateBy(double seconds, double degrees);
Action tintTo(double seconds, Color color);
Action tintBy(double seconds, int red, int green, int blue);  ///< unused
Action fadeTo(double seconds, double opacity);
Action fadeIn(double seconds);
Action fadeOut(double seconds);
Action jumpTo(double seconds, Vec2 position, double height, int hops = 1);
Action jumpBy(double seconds, Vec2 distance, double height, int hops = 1);
/// A cubic curve; both control points and the end are relative to the start.
Action bezierBy(double seconds, Vec2 control1, Vec2 control2, Vec2 end);
Action blink(double seconds, int times);
/// Anything else: called with the progress from 0 to 1.
Action tween(double seconds, std::function<void(Node&, double progress)> change);
/// As tween, but the change is made when the action begins, so that it can read its start.
Action tweenFrom(double seconds,
                 std::function<std::function<void(Node&, double progress)>(Node&)> begin);

Action delay(double seconds);
Action call(std::function<void()> callback);
Action show();
Action hide();
Action setZ(int z);
Action removeSelf();

Action sequence(std::vector<Action> steps);
Action parallel(std::vector<Action> actions);
template <class... More>
Action sequence(Action first, More... more) {
    return sequence(std::vector<Action>{std::move(first), std::move(more)...});
}
template <class... More>
Action parallel(Action first, More... more) {
    return parallel(std::vector<Action>{std::move(first), std::move(more)...});
}
Action repeat(int times, Action action);
/// Throws when the action takes no time.
Action forever(Action action);
/// Each action started at its own time: for long timelines.
Action at(const std::vector<std::pair<double, Action>>& starts);
/// Runs an action on another node; it ends quietly when that node is gone.
Action on(const std::shared_ptr<Node>& node, Action action);

}  // namespace act

}  // namespace engine
