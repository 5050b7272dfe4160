#pragma once

#include <functional>
#include <string_view>

#include "app/extension/mvc/View.h"

namespace game::common {

struct HoldOptions {
    /// A tap is step 0; while the button is held, steps 1, 2, 3 … follow. False ends the hold.
    std::function<bool(int step)> step;
    /// The seconds before a step, from step 1 on.
    std::function<double(int step)> pause = [](int) { return 0.5; };
    /// After the last step of a tap or a hold, however that has ended.
    std::function<void()> finished = {};
    /// For a number that goes up and down: each of several quick taps counts, and nothing is heard
    /// while the button is held.
    bool counts = false;
    /// A tap counts wherever the finger is lifted. Not for a button in a list: each scroll that
    /// begins on it would be a tap.
    bool anywhere = false;
};

/// A button that acts once on a tap, and again and again while it is held. It takes the place of
/// whatever was bound to the button.
///
///     holdToRepeat(view(), "lvl", {.step = [this](int step) { return buyLevels(step); }});
void holdToRepeat(View& view, std::string_view name, HoldOptions options);

}  // namespace game::common
