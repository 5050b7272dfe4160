#pragma once

#include <functional>
#include <string>

#include "engine/scene/Node.h"

namespace engine {

/// A film over the whole screen, in its own proportions. A desktop shows no films: each is over
/// after one second there, and a missing one at once, so that the game goes on.
class Video : public Node {
public:
    explicit Video(std::string file);

    /// From the beginning.
    void play();
    void stop();
    bool playing() const { return timers::running(end_); }
    /// The film came to its end; not when it was stopped.
    void onCompleted(std::function<void()> callback) { completed_ = std::move(callback); }

    const char* kind() const override { return "video"; }
    std::string describe() const override { return file_; }

private:
    std::string file_;
    std::function<void()> completed_;
    TimerId end_;
};

}  // namespace engine
