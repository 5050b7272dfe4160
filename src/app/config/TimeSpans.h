#pragma once

#include <cstdint>

/// Lengths of time in seconds, and where weeks begin. How screens write a time, and how long ago
/// something was, is in utils/AmountsAndTimes.h.
namespace game {

inline constexpr int64_t MINUTE = 60, HOUR = 60 * MINUTE, DAY = 24 * HOUR, WEEK = 7 * DAY;

/// The midnight with which the week of a time begins, on Monday; both by the same wall clock.
constexpr int64_t weekStart(int64_t time) {
    constexpr int64_t A_MONDAY = -3 * DAY;  // 1970 began on a Thursday
    return time - (time - A_MONDAY) % WEEK;
}

/// A day of the week as tables and messages count them: Monday is 1, Sunday 7. Calendars begin with
/// Sunday, as 0.
constexpr int mondayFirst(int weekday) { return weekday ? weekday : 7; }

}  // namespace game
