#pragma once

#include <functional>
#include <optional>
#include <string>

#include "app/model/TimeData.h"
#include "app/utils/AmountsAndTimes.h"
#include "engine/scene/Node.h"

namespace game::common {

struct CountdownOptions {
    LocalTime until;
    std::string text = "{1}";  ///< with a place for the time
    std::function<std::string(double seconds)> format = toCountTime3;  ///< see AmountsAndTimes.h
    std::optional<std::string> over = {};  ///< at the end, in place of a time of 0
    /// Called once, in a frame after the time has run out, while the label is in the scene.
    std::function<void()> ended = {};
};

/// Lets a label, a rich label, digits, a bitmap text or a button's title count down by the game's
/// clock. Another call takes the place of the first, so a row of a list may call it at each
/// filling.
///
///     countDown(view().get("timer"), {.until = activity.endtime, .text =
///     ixo.text("common.ends_in"),
///                                     .format = withDays, .ended = [this] { fetch(); }});
void countDown(engine::Node& label, CountdownOptions options);
/// The text stays as it is.
void stopCountdown(engine::Node& label);

/// "01d 01h 00m 00s"
inline std::string withDays(double seconds) { return toCountTime(seconds, true); }

}  // namespace game::common
