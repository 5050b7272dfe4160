/*
 * Works out the life to show after a change, or nothing if the change comes too late.
 */
#include "app/module/battle/fighters/HpChange.h"

#include <algorithm>

namespace game::battle {

std::optional<double> HpChange::appliedTo(double shown) const {
    const bool byDelta = relative || !absolute;
    const double next = std::max(byDelta ? shown + delta : *absolute, 0.0);
    const bool overtaken = absolute && (delta > 0 ? *absolute < shown : *absolute >= shown);
    // With 40 shown, a `delta` of -10 and an `absolute` of 60 give nothing unless forced, as a hit
    // would raise the bar. A result of 0 is never dropped.
    if (overtaken && next != 0 && (byDelta || !force)) return {};
    return next;
}

}  // namespace game::battle
