#pragma once

#include <deque>
#include <functional>
#include <initializer_list>

namespace game::tower {

/// Work that is spread over frames, one step in each, so that opening a screen doesn't stutter.
class Staging {
public:
    using Step = std::function<void()>;

    /// An empty step lets a frame pass.
    void add(std::initializer_list<Step> steps) { steps_.insert(steps_.end(), steps); }

    /// To be called in every frame.
    void resume() {
        if (steps_.empty()) return;
        const Step step = std::move(steps_.front());
        steps_.pop_front();
        if (step) step();
    }

private:
    std::deque<Step> steps_;
};

}  // namespace game::tower
