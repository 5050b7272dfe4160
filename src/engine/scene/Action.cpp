/*
 * Turns recipes into motion in two layers. The functions of act build an Action from a length and
 * a function that makes a fresh ActionRun; the run classes hold what belongs to a single run, such
 * as start values and the present step. Control comes down through seek(): containers work out a
 * child's own time and pass it on, until a tween changes the node or an instant calls its
 * function. Time may jump over whole steps or run back, so a sequence brings its steps to their
 * ends or beginnings in order.
 */
#include "engine/scene/Action.h"

#include <algorithm>
#include <limits>
#include <stdexcept>

#include "engine/base/Clock.h"
#include "engine/base/Errors.h"
#include "engine/scene/Actions.h"
#include "engine/scene/Node.h"

namespace engine {

namespace {

constexpr double ENDLESS = std::numeric_limits<double>::infinity();

using Change = std::function<void(Node&, double progress)>;

/// A change over a stretch of time.
class TweenRun : public ActionRun {
public:
    TweenRun(double duration, std::function<Change(Node&)> begin)
        : duration_(duration), begin_(std::move(begin)) {}
    void seek(Node& node, double time) override {
        // A callback beside this tween in a parallel may have stopped the whole action during this
        // very seek; the node is then left as it is.
        if (presentActionStopped()) return;
        guarded([&] {
            // Begun at the first seek and not when the run is made, so a late step of a sequence
            // reads what the steps before it have left.
            if (!change_) change_ = begin_(node);
            change_(node, duration_ > 0 ? time / duration_ : 1);
        });
    }

private:
    double duration_;
    std::function<Change(Node&)> begin_;
    Change change_;
};

/// Something that happens once, when its time is first reached.
class InstantRun : public ActionRun {
public:
    explicit InstantRun(std::function<void(Node&)> happen) : happen_(std::move(happen)) {}
    void seek(Node& node, double time) override {
        if (time < -SAME_TIME || !happen_ || presentActionStopped()) return;
        // Emptied before the call, so that a second seek, even one from within, finds nothing to
        // do.
        const auto happen = std::exchange(happen_, nullptr);
        guarded([&] { happen(node); });
    }

private:
    std::function<void(Node&)> happen_;
};

class DelayRun : public ActionRun {
public:
    void seek(Node&, double) override {}
};

class SequenceRun : public ActionRun {
public:
    explicit SequenceRun(std::shared_ptr<const std::vector<Action>> steps)
        : steps_(std::move(steps)), runs_(steps_->size()) {}

    void seek(Node& node, double time) override {
        if (steps_->empty()) return;
        // Time ran back: each step is put to its beginning before the previous one takes over.
        // With steps of 1 and 2 seconds, going from 1.5 back to 0.4 seeks the second to 0, then
        // the first to 0.4.
        while (present_ > 0 && time < begin_ - SAME_TIME) {
            run().seek(node, 0);
            begin_ -= (*steps_)[--present_].duration();
        }
        // A step is brought to its full length before it is left, so a slow frame skips nothing.
        // For steps of 0.3, 0 and 0.5 seconds, time 0.4 finishes the first, fires the second and
        // seeks the third to 0.1. The last step is not left and takes any time past the end.
        while (present_ + 1 < steps_->size() && time >= begin_ + length() - SAME_TIME) {
            run().seek(node, length());
            begin_ += length();
            ++present_;
        }
        run().seek(node, time - begin_);
    }

private:
    double length() const { return (*steps_)[present_].duration(); }
    ActionRun& run() {
        // Kept after the step is left: when time goes back and forth, a tween still has its start
        // and an instant doesn't fire twice.
        if (!runs_[present_]) runs_[present_] = (*steps_)[present_].start();
        return *runs_[present_];
    }

    // Must stand before runs_, whose size is taken from it in the constructor.
    std::shared_ptr<const std::vector<Action>> steps_;
    std::vector<std::unique_ptr<ActionRun>> runs_;
    size_t present_ = 0;
    double begin_ = 0;  ///< when the present step began
};

class ParallelRun : public ActionRun {
public:
    ParallelRun(std::shared_ptr<const std::vector<Action>> actions, double duration)
        : actions_(std::move(actions)), duration_(duration) {
        for (const Action& action : *actions_) runs_.push_back(action.start());
    }
    void seek(Node& node, double time) override {
        for (size_t i = 0; i < runs_.size(); ++i) {
            const double length = (*actions_)[i].duration();
            // Shorter actions are held at their own ends; those as long as the whole get the time
            // unclamped, so an easing may carry them past the end.
            runs_[i]->seek(node, length < duration_ ? std::min(time, length) : time);
        }
    }

private:
    std::shared_ptr<const std::vector<Action>> actions_;
    double duration_;
    std::vector<std::unique_ptr<ActionRun>> runs_;
};

class ForeverRun : public ActionRun {
public:
    explicit ForeverRun(Action action) : action_(std::move(action)), round_(action_.start()) {}
    void seek(Node& node, double time) override {
        // Each round is finished before a fresh run starts, whose tweens read their start anew.
        // With rounds of 0.5 seconds, time 1.2 finishes two and seeks the third to 0.2.
        while (time >= begin_ + action_.duration() - SAME_TIME) {
            round_->seek(node, action_.duration());
            round_ = action_.start();
            begin_ += action_.duration();
        }
        round_->seek(node, std::max(0.0, time - begin_));
    }

private:
    Action action_;
    std::unique_ptr<ActionRun> round_;
    double begin_ = 0;
};

class EasedRun : public ActionRun {
public:
    EasedRun(const Action& action, Ease curve)
        : duration_(action.duration()), curve_(curve), run_(action.start()) {}
    void seek(Node& node, double time) override {
        // The curve bends the child's time: at 1 of 2 seconds a curve value of 0.25 seeks it to
        // 0.5, and one of 1.1 to 2.2.
        run_->seek(node, duration_ > 0 ? curve_(time / duration_) * duration_ : time);
    }

private:
    double duration_;
    Ease curve_;
    std::unique_ptr<ActionRun> run_;
};

class OtherNodeRun : public ActionRun {
public:
    OtherNodeRun(std::weak_ptr<Node> node, std::unique_ptr<ActionRun> run)
        : node_(std::move(node)), run_(std::move(run)) {}
    void seek(Node&, double time) override {
        if (const auto node = node_.lock()) run_->seek(*node, time);
    }

private:
    std::weak_ptr<Node> node_;
    std::unique_ptr<ActionRun> run_;
};

Action instant(std::function<void(Node&)> happen) {
    // Each run gets its own copy of the function, since InstantRun empties it.
    return {0, [happen = std::move(happen)] { return std::make_unique<InstantRun>(happen); }};
}

/// From the value that a node has in the beginning to another one.
template <class Value>
Action changeTo(double seconds, Value (Node::*get)() const, void (Node::*set)(Value), Value to) {
    return act::tweenFrom(seconds, [=](Node& node) {
        return [=, from = (node.*get)()](Node& n, double p) { (n.*set)(from + (to - from) * p); };
    });
}

/// The height of a hopping thing, as a part of the hop's height.
double hop(double progress, int hops) {
    // Progress 0.25 with 2 hops is the middle of the first: 4 * 0.5 * 0.5 = 1. At progress 1 the
    // part is 0 again, so the thing lands.
    const double part = progress * hops - std::floor(progress * hops);
    return 4 * part * (1 - part);
}

}  // namespace

Action Action::ease(Ease curve) const {
    // Divided by an endless length every moment would become 0, and the curve's value times
    // infinity is no time to seek.
    if (duration_ == ENDLESS) return *this;
    return {duration_,
            [action = *this, curve] { return std::make_unique<EasedRun>(action, curve); }};
}

namespace act {

Action tweenFrom(double seconds, std::function<Change(Node&)> begin) {
    return {seconds, [=] { return std::make_unique<TweenRun>(seconds, begin); }};
}

Action tween(double seconds, Change change) {
    return tweenFrom(seconds, [change = std::move(change)](Node&) { return change; });
}

Action moveTo(double seconds, Vec2 position) {
    return changeTo(seconds, &Node::position, &Node::setPosition, position);
}

Action moveBy(double seconds, Vec2 distance) {
    // With control points at the thirds the cubic is a straight line at even speed: at 0.5 the
    // terms 0.125, 0.25 and 0.125 make half the distance.
    return bezierBy(seconds, distance * (1 / 3.0), distance * (2 / 3.0), distance);
}

Action place(Vec2 position) {
    return instant([=](Node& node) { node.setPosition(position); });
}

Action scaleTo(double seconds, double scale) { return scaleTo(seconds, scale, scale); }

Action scaleTo(double seconds, double scaleX, double scaleY) {
    return parallel(scaleXTo(seconds, scaleX), scaleYTo(seconds, scaleY));
}

Action scaleXTo(double seconds, double scaleX) {
    return changeTo(seconds, &Node::scaleX, &Node::setScaleX, scaleX);
}

Action scaleYTo(double seconds, double scaleY) {
    return changeTo(seconds, &Node::scaleY, &Node::setScaleY, scaleY);
}

Action rotateTo(double seconds, double degrees) {
    return tweenFrom(seconds, [=](Node& node) {
        const double from = std::fmod(node.rotation(), 360);
        double turn = degrees - from;
        // From 350 to 10 degrees the turn of -340 becomes 20, so the node ends at 370.
        if (turn > 180) turn -= 360;
        if (turn < -180) turn += 360;
        return [=](Node& n, double p) { n.setRotation(from + turn * p); };
    });
}

Action rotateBy(double seconds, double degrees) {
    return tweenFrom(seconds, [=](Node&) {
        // Only the difference to the last seek is added, which leaves room for other movers and
        // undoes the turn when time runs back.
        return [degrees, last = 0.0](Node& n, double p) mutable {
            n.setRotation(n.rotation() + degrees * (p - last));
            last = p;
        };
    });
}

Action tintTo(double seconds, Color color) {
    return tweenFrom(seconds, [=](Node& node) {
        return [from = node.color(), color](Node& n, double p) {
            n.setColor(Color::between(from, color, p));
        };
    });
}

Action tintBy(double seconds, int red, int green, int blue) {
    return tweenFrom(seconds, [=](Node&) {
        return [=, last = 0.0](Node& n, double p) mutable {
            // Whole steps, so that in the end all of the change has been made.
            const auto part = [&](uint8_t now, int change) {
                // A change of 5 in two halves adds round(2.5) = 3 and then 5 - 3 = 2; rounding
                // each half alone would add 6.
                return Color::part(now + std::round(change * p) - std::round(change * last));
            };
            const Color now = n.color();
            n.setColor({part(now.r, red), part(now.g, green), part(now.b, blue), now.a});
            last = p;
        };
    });
}

Action fadeTo(double seconds, double opacity) {
    return changeTo(seconds, &Node::opacity, &Node::setOpacity, opacity);
}

Action fadeIn(double seconds) { return fadeTo(seconds, 255); }
Action fadeOut(double seconds) { return fadeTo(seconds, 0); }

Action jumpTo(double seconds, Vec2 position, double height, int hops) {
    return tweenFrom(seconds, [=](Node& node) {
        return [=, from = node.position()](Node& n, double p) {
            n.setPosition(from + (position - from) * p + Vec2{0, height * hop(p, hops)});
        };
    });
}

Action jumpBy(double seconds, Vec2 distance, double height, int hops) {
    return tweenFrom(seconds, [=](Node&) {
        return [=, last = Vec2{}](Node& n, double p) mutable {
            const Vec2 now = distance * p + Vec2{0, height * hop(p, hops)};
            n.setPosition(n.position() + now - last);
            last = now;
        };
    });
}

Action bezierBy(double seconds, Vec2 control1, Vec2 control2, Vec2 end) {
    return tweenFrom(seconds, [=](Node&) {
        return [=, last = Vec2{}](Node& n, double p) mutable {
            const double q = 1 - p;
            const Vec2 now =
                control1 * (3 * q * q * p) + control2 * (3 * q * p * p) + end * (p * p * p);
            n.setPosition(n.position() + now - last);
            last = now;
        };
    });
}

Action blink(double seconds, int times) {
    return tweenFrom(seconds, [=](Node& node) {
        return [times, before = node.visible()](Node& n, double p) {
            const double round = p * times;
            // Shown in the first half of each round: with 3 times, progress 0.2 is round 0.6, so
            // hidden. The end restores what was there before.
            n.setVisible(p >= 1 ? before : round - std::floor(round) < 0.5);
        };
    });
}

Action delay(double seconds) {
    return {seconds, [] { return std::make_unique<DelayRun>(); }};
}

Action call(std::function<void()> callback) {
    return instant([callback = std::move(callback)](Node&) { callback(); });
}

Action show() {
    return instant([](Node& node) { node.setVisible(true); });
}

Action hide() {
    return instant([](Node& node) { node.setVisible(false); });
}

Action setZ(int z) {
    return instant([=](Node& node) { node.setZ(z); });
}

Action removeSelf() {
    // This may drop the node's last owner; step() in Actions.cpp, or OtherNodeRun, holds it until
    // the seek is over.
    return instant([](Node& node) { node.remove(); });
}

Action sequence(std::vector<Action> steps) {
    double duration = 0;
    for (const Action& step : steps) duration += step.duration();
    auto kept = std::make_shared<const std::vector<Action>>(std::move(steps));
    return {duration, [kept] { return std::make_unique<SequenceRun>(kept); }};
}

Action parallel(std::vector<Action> actions) {
    double duration = 0;
    for (const Action& action : actions) duration = std::max(duration, action.duration());
    auto kept = std::make_shared<const std::vector<Action>>(std::move(actions));
    return {duration, [=] { return std::make_unique<ParallelRun>(kept, duration); }};
}

Action repeat(int times, Action action) {
    // Copies in a row, each begun on its own; zero or negative times give an empty sequence that
    // takes no time.
    return sequence(std::vector<Action>(size_t(std::max(times, 0)), action));
}

Action forever(Action action) {
    // The loop in ForeverRun moves on by this length and would never end with 0.
    if (action.duration() <= 0)
        throw std::invalid_argument("an action that takes no time can't run for ever");
    return {ENDLESS, [action = std::move(action)] { return std::make_unique<ForeverRun>(action); }};
}

Action at(const std::vector<std::pair<double, Action>>& starts) {
    std::vector<Action> lines;
    // An action of 0.5 seconds that starts at 1.5 makes a line of 2 seconds; the longest line
    // gives the whole its length.
    for (const auto& [time, action] : starts) lines.push_back(sequence(delay(time), action));
    return parallel(std::move(lines));
}

Action on(const std::shared_ptr<Node>& node, Action action) {
    // The length stays even when the node is gone, so a sequence around it keeps its timing; the
    // weak pointer doesn't keep the node alive.
    return {action.duration(), [weak = std::weak_ptr(node), action] {
                return std::make_unique<OtherNodeRun>(weak, action.start());
            }};
}

}  // namespace act

}  // namespace engine
