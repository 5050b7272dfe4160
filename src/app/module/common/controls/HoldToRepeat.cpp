#include "app/module/common/controls/HoldToRepeat.h"

#include "engine/scene/Touches.h"

namespace game::common {

namespace {

using engine::Node;

constexpr double TAP_SECONDS = 0.2;

/// Hangs on the button. Bound anew under the finger, as in a row that is filled again, the hold
/// goes on with the new options.
struct Hold {
    explicit Hold(Node& button) : button(button) {
        button.onLeft([this] { end(); });
    }
    Hold(const Hold&) = delete;

    void touched(engine::TouchPhase phase, int finger) {
        if (phase == engine::TouchPhase::Moved) return;
        end();
        if (phase == engine::TouchPhase::Began) return begin();
        // A list that scrolls takes the finger away and keeps it.
        const bool slidOff = phase == engine::TouchPhase::Cancelled && !options.counts &&
                             engine::touches::holders(finger).empty();
        const bool counted =
            phase == engine::TouchPhase::Ended && options.counts && engine::timers::running(tap);
        if (steps > 0 || refused || !(slidOff || counted)) return;
        sound();
        tapped();
    }
    void begin() {
        steps = 0;
        const auto began = options.began;
        refused = began && !began();
        if (refused) return;
        tap = button.once(TAP_SECONDS, [] {});
        wait();
    }
    void tapped() {
        if (steps > 0 || refused) return;
        const auto alive = button.shared_from_this();
        HoldOptions(options).step(0);
        finish();
    }
    void wait() {
        timer = button.once(options.pause(steps + 1), [this] { repeat(); });
    }
    void repeat() {
        const auto alive = button.shared_from_this();
        if (!button.enabled() || !button.shown()) return end();
        repeating = true;
        if (!options.counts) sound();
        const bool more = HoldOptions(options).step(++steps);
        more&& repeating ? wait() : end();
    }
    void end() {
        button.stop(timer);
        if (std::exchange(repeating, false)) finish();
    }
    void finish() const {
        if (const auto finished = options.finished) finished();
    }

    static void sound() {
        if (ClickHandler::sound) ClickHandler::sound();
    }

    Node& button;
    HoldOptions options;
    engine::TimerId timer;
    engine::TimerId tap;  ///< runs while the touch is still short enough for a tap
    int steps = 0;
    bool repeating = false;
    bool refused = false;  ///< the touch, as it began
};

}  // namespace

void holdToRepeat(View& view, std::string_view name, HoldOptions options) {
    Node& button = view.get(name);
    Hold* hold = button.attached<Hold>();
    if (!hold) hold = &button.attach<Hold>(button);
    hold->options = std::move(options);
    view.clicks().unregist(button);
    view.clicks().addTouch(button, [hold](engine::TouchPhase phase, const engine::Touch& touch) {
        hold->touched(phase, touch.finger);
    });
    if (!hold->options.counts) view.clicks().setClick(button, [hold] { hold->tapped(); });
}

}  // namespace game::common
