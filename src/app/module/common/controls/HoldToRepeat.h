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
    /// Asked when the finger lands. False leaves the touch without effect.
    std::function<bool()> began = {};
    /// For a number that goes up and down: each of several quick taps counts, one that slides off
    /// doesn't, and nothing is heard while the button is held.
    bool counts = false;
};

/// A button that acts once on a tap, wherever the finger is lifted, and again and again while it is
/// held. It takes the place of whatever was bound to the button.
///
///     holdToRepeat(view(), "lvl", {.step = [this](int step) { return buyLevels(step); }});
void holdToRepeat(View& view, std::string_view name, HoldOptions options);

}  // namespace game::common
