#pragma once

#include <functional>
#include <memory>

#include "engine/scene/Node.h"

namespace game {

struct ShakeOptions {
    double time = 0.3;
    double stepsPerSecond = 34;
    engine::Vec2 amplitude{10, 10};  ///< from side to side
    /// Always called, once: also when the shake is cut short.
    std::function<void()> done = {};
};

/// Shakes the screen, or whatever else, one thing at a time (`ixo.shaker`).
class Shaker {
public:
    /// Ends another shake before.
    void shake(const engine::NodePtr& node, ShakeOptions options = {});
    /// Puts the node back where it was.
    void stopShake();
    /// Leaves it where it is.
    void dispose();

    /// One short jolt there and back, whatever else moves the node.
    static void jitter(engine::Node& node, double time = 0.4, engine::Vec2 offset = {10, 10});

private:
    void step(engine::Vec2 amplitude, double seconds);
    void end(bool moveBack);

    std::weak_ptr<engine::Node> target_;
    engine::Vec2 start_;
    engine::ActionId moveBack_;
    engine::TimerSet timers_;
    std::function<void()> done_;
};

}  // namespace game
