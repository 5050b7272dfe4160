/*
 * Finds which threshold of time or life a monster has passed between two calls, with last_ as its
 * memory.
 */
#include "app/combat/units/TimedCriticals.h"

namespace game::combat {

std::optional<double> TimedCriticals::check(double battleTime, double lifeShare) {
    if (row_->Type != AiRow::TIME && row_->Type != AiRow::LIFE) return {};
    // Time rises and life falls.
    const double now = row_->Type == AiRow::TIME ? battleTime : lifeShare;
    // The sign lets one rising comparison serve both kinds: with life going from 0.8 to 0.4, a
    // threshold of 0.5 lies between -0.8 and -0.4 as -0.5.
    const double sign = row_->Type == AiRow::TIME ? 1 : -1;

    std::optional<double> multiplier;
    for (const AiStep& step : row_->Param) {
        if (sign * step.threshold > sign * now) break;
        if (sign * step.threshold > sign * last_) multiplier = step.multiplier;
    }
    last_ = now;
    return multiplier;
}

}  // namespace game::combat
