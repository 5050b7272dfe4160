#pragma once

#include <functional>
#include <vector>

#include "app/extension/mvc/View.h"

namespace game::common {
class GAFSprite;
}

namespace game::story {

struct BoxOptions {
    double x = 0, startY = 0, groundY = 0;
    bool touch = false;  ///< it asks for a tap as soon as it has landed
    /// With `touch` when it is open, else when it has landed.
    std::function<void()> callback = {};
    double speed = 300;  ///< of a DropBox1Controller
};

/// A treasure box that falls onto the road, and opens at a tap once it was asked to.
class StoryBox : public View {
public:
    /// It asks for a tap from its landing on; one that is open already calls back at once.
    void touchBox(std::function<void()> opened);

protected:
    /// The layout has a "hit" and a "hint", and may move the hint.
    StoryBox(const std::string& layout, const BoxOptions& options);

    /// Calls `onComplete`, now or later.
    virtual void openBox() = 0;
    void onLanded();
    void onComplete();

private:
    enum class State { FALLING, LYING, OPENING, OPEN };
    void enter(State state);

    State state_ = State::FALLING;
    std::function<void()> landed_;
    std::vector<std::function<void()>> opened_;
};

/// The box of stories: a flip-book under a pointing hand.
class DropBoxController : public StoryBox {
public:
    explicit DropBoxController(const BoxOptions& options);

private:
    void openBox() override;

    common::GAFSprite* box_;
};

/// A box of two pictures under a pulsing bubble, which goes a second after it was opened.
class DropBox1Controller : public StoryBox {
public:
    explicit DropBox1Controller(const BoxOptions& options);

private:
    void openBox() override;
};

}  // namespace game::story
