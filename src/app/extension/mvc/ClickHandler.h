#pragma once

#include <functional>
#include <memory>

#include "engine/scene/Node.h"

namespace game {

/// Turns the touches of a screen's buttons into clicks, long presses and repeated presses. All
/// clicks of the game share one lock: of two within 0.15 seconds only the first counts.
class ClickHandler {
public:
    ClickHandler();
    ~ClickHandler() { clear(); }
    ClickHandler(const ClickHandler&) = delete;
    ClickHandler& operator=(const ClickHandler&) = delete;

    /// Names one handler of a button.
    using Tag = int;
    /// Of several handlers those with a higher priority are called first.
    struct Options {
        int priority = 0;
        bool once = false;
    };

    /// Released inside the button, and neither of the other two.
    Tag addClick(engine::Node& button, std::function<void()> clicked, Options options = {0, false});
    /// The click that the screen itself binds: bound anew, as when a row is filled again, the last
    /// one takes the place of the one before.
    Tag setClick(engine::Node& button, std::function<void()> clicked);
    /// The same for a way out that the back key presses as well; see View::exit.
    Tag setExit(engine::Node& button, std::function<void()> clicked);
    /// Of the ways out that show in the tree, it clicks the one bound last. False when the tree has
    /// none at all.
    static bool pressExit(const engine::Node& tree);
    /// Hears every phase of a touch.
    Tag addTouch(engine::Node& button, engine::TouchHandler touched, int priority = 0);
    /// Called with true once the button was held for so long, and with false when it is let go.
    Tag addLongPress(engine::Node& button, std::function<void(bool pressed)> pressed,
                     double seconds = LONG_PRESS, int priority = 0);
    /// Called again and again while the button is held, and a last time when it is let go.
    Tag addTimerPress(engine::Node& button, std::function<void(int times, bool held)> pressed,
                      double interval = LONG_PRESS, int priority = 0);  ///< unused
    void remove(engine::Node& button, Tag tag);
    /// Removes all handlers of a button.
    void unregist(engine::Node& button);
    /// Removes all handlers of all buttons.
    void clear();
    /// Whether any screen has made a button of the node.
    static bool handles(const engine::Node& node);

    void disable();
    /// From the next frame on, or after so many seconds.
    void enable(double after = 0);

    static constexpr double LONG_PRESS = 0.3;
    /// Played with every click and long press.
    static inline std::function<void()> sound;

private:
    struct Press;
    struct Shared;
    struct Exits;
    Press& pressOf(engine::Node& button);

    std::shared_ptr<Shared> shared_;
    engine::TimerSet timers_;
    Tag lastTag_ = 0;
};

}  // namespace game
