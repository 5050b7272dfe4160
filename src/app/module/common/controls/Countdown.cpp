/*
 * Attaches a countdown to a label and checks the clock each frame, but writes only when the
 * seconds left have changed. At 0 it removes itself, then calls back.
 */
#include "app/module/common/controls/Countdown.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/extension/Op.h"

namespace game::common {

namespace {

/// Hangs on the label.
struct Countdown {
    CountdownOptions options;
    engine::TimerId timer = {};
    // No clamped time equals -1, so the first show() writes.
    int64_t shown = -1;  ///< seconds

    void show(engine::Node& label) {
        const int64_t left = std::max<int64_t>(options.until - ixo.time->nowtime(), 0);
        if (std::exchange(shown, left) == left) return;
        ex::set(label, op().str(left == 0 && options.over
                                    ? *options.over
                                    : formatText(options.text, options.format(double(left)))));
    }
};

void tick(engine::Node& label) {
    Countdown& countdown = *label.attached<Countdown>();
    countdown.show(label);
    if (countdown.shown > 0) return;
    // Moved out first, since stopCountdown() drops the object that holds it. Called last, it may
    // start a new countdown on this label.
    const auto ended = std::move(countdown.options.ended);
    stopCountdown(label);
    if (ended) ended();
}

}  // namespace

void countDown(engine::Node& label, CountdownOptions options) {
    stopCountdown(label);
    label.attach<Countdown>(std::move(options), label.perFrame([&label] { tick(label); }))
        .show(label);
}

void stopCountdown(engine::Node& label) {
    if (const Countdown* countdown = label.attached<Countdown>()) label.stop(countdown->timer);
    label.dropAttached<Countdown>();
}

}  // namespace game::common
