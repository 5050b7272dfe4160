#pragma once

#include <cstdint>
#include <optional>

namespace engine {

/// A date and time of day as a calendar shows them.
struct CalendarTime {
    int year = 1970;
    int month = 1;  // from 1
    int day = 1;    // from 1
    int hour = 0;
    int minute = 0;
    int second = 0;
    int weekday = 4;  // from Sunday, which is 0; not read when a stamp is made
};

/// The device clock: seconds since 1970 began in UTC.
double deviceTime();

/// The fields that the device's own calendar, or the one of UTC, shows at a stamp, and the stamp
/// at which it shows them. Fields beyond their range carry over: day 32 is in the next month.
CalendarTime localCalendar(int64_t stamp);
CalendarTime utcCalendar(int64_t stamp);
int64_t fromLocalCalendar(const CalendarTime& fields);
int64_t fromUtcCalendar(const CalendarTime& fields);

/// How many seconds the device's calendar is ahead of UTC at a stamp.
int utcOffset(int64_t stamp);

/// For tests: a device clock that goes on from a time as `realNow` does, and an offset that holds
/// all year round; an empty value gives the real ones back.
void setDeviceTime(std::optional<double> seconds);
void setUtcOffset(std::optional<int> seconds);

}  // namespace engine
