#pragma once

#include <functional>

#include "engine/scene/Node.h"

namespace game::story {

/// The two black bars that frame a scene of the story. They rest just outside the screen.
class BlackBanner : public engine::Node {
public:
    BlackBanner();

    /// Each calls back when the bars have arrived, and does nothing if they are that way already.
    void show(std::function<void()> done = {}) { slide(true, std::move(done)); }
    void hide(std::function<void()> done = {}) { slide(false, std::move(done)); }
    bool shown() const { return shown_; }

private:
    void slide(bool in, std::function<void()> done);

    engine::NodePtr upper_, lower_;
    bool shown_ = false;
};

}  // namespace game::story
