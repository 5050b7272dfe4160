#pragma once

#include "engine/scene/Timers.h"

namespace game {

/// A pause before something may be done again. It runs out whatever scene is shown.
class Cooldown {
public:
    explicit Cooldown(double seconds) : seconds_(seconds) {}

    void start() {
        pause_ = timers_.once(seconds_, [] {});
    }
    void stop() { timers_.stopAll(); }
    bool running() const { return engine::timers::running(pause_); }

private:
    double seconds_;
    engine::TimerId pause_;
    engine::TimerSet timers_;
};

}  // namespace game
