/*
 * Finds the phase of the weekly war at a given time, and when it ends.
 */
#include "app/config/influence/InfluenceWeek.h"

#include "app/config/TimeSpans.h"

namespace game {

WarPhase warPhaseAt(int64_t time) {
    constexpr WarPhase FROM_MONDAY[] = {{WarStatus::RESULTS, 5 * HOUR},
                                        {WarStatus::SIGN_UP, 23 * HOUR},
                                        {WarStatus::SIGN_UP_CLOSED, DAY},
                                        {WarStatus::RUNNING, 6 * DAY + 19 * HOUR}};
    const int64_t monday = weekStart(time);
    // Ends ascend and are exclusive, so the first later one wins; from 19:00 on the seventh day,
    // results last into the next week.
    for (const WarPhase& phase : FROM_MONDAY)
        if (time < monday + phase.end) return {phase.status, monday + phase.end};
    return {WarStatus::RESULTS, monday + WEEK + FROM_MONDAY[0].end};
}

}  // namespace game
