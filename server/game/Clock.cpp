/*
 * Derives the server's time from the real clock, an optional offset and an optional stopped time
 * that overrides both. Dates are worked out by shifting a time by the zone and treating the result
 * as UTC, and back again by the opposite shift.
 */
#include "server/game/Clock.h"

#include <cstdio>
#include <stdexcept>
#include <string>

#include "engine/base/Clock.h"

namespace server {

namespace {

/// Reads values from the front of a text by a scanf pattern that ends in "%n".
template <class... Values>
bool scan(const char*& text, const char* pattern, Values&... values) {
    // `%n` is only reached when the whole pattern before it has matched, so a length of 0 means
    // failure and leaves `text` in place. "20:30" fails as a date after its "20", and is then read
    // from the start as a time.
    int length = 0;
    std::sscanf(text, pattern, &values..., &length);
    text += length;
    return length > 0;
}

bool isValid(const engine::CalendarTime& time) {
    // Converts there and back: a field out of range carries into the next, so February 30 returns
    // as a day in March and is rejected.
    const engine::CalendarTime carried = engine::utcCalendar(engine::fromUtcCalendar(time));
    return time.year > 1970 && carried.month == time.month && carried.day == time.day &&
           carried.hour == time.hour && carried.minute == time.minute;
}

}  // namespace

double Clock::exactNow() const { return stopped_ ? *stopped_ : runningNow(); }

double Clock::runningNow() const {
    return ahead_ ? engine::realNow() + *ahead_ : engine::deviceTime();
}

int64_t Clock::now() const { return int64_t(exactNow() + engine::SAME_TIME); }

void Clock::set(int64_t time) { ahead_ = double(time) - engine::realNow(); }

void Clock::set(std::string_view text) {
    const std::string whole(text);
    const char* rest = whole.c_str();
    int year = 0, month = 0, day = 0, hour = 0, minute = 0, second = 0, zoneHour = 0,
        zoneMinute = 0;
    char sign[2] = {};
    const bool dated = scan(rest, "%4d-%2d-%2d%n", year, month, day);
    const bool timed = scan(rest, "%2d:%2d%n", hour, minute);
    if (timed) scan(rest, ":%2d%n", second);
    const bool zoned = scan(rest, " %1[+-]%2d:%2d%n", sign[0], zoneHour, zoneMinute);

    // Works on a copy, so that a text that throws leaves this clock as it was. The zone goes in
    // first, because both today's date and `at` depend on it.
    Clock changed = *this;
    if (zoned)
        changed.setTimezone((*sign == '-' ? -1 : 1) * (zoneHour * HOUR + zoneMinute * MINUTE));
    engine::CalendarTime time = dated ? engine::CalendarTime{year, month, day} : changed.calendar();
    time.hour = hour;
    time.minute = minute;
    time.second = second;
    if (*rest || !(dated || timed) || !isValid(time))
        throw std::invalid_argument("\"" + whole + "\" is no time like \"2024-05-06 20:30\"");
    changed.set(changed.at(time));
    *this = changed;
}

// Starts from the running time, not the stopped one, so a skip during a `Stop` shows once that
// ends.
void Clock::skip(int64_t seconds) { ahead_ = runningNow() + double(seconds) - engine::realNow(); }

int64_t Clock::timezone() const { return timezone_ ? *timezone_ : engine::utcOffset(now()); }

engine::CalendarTime Clock::calendar(int64_t time) const {
    return engine::utcCalendar(time + timezone());
}

int64_t Clock::at(const engine::CalendarTime& fields) const {
    return engine::fromUtcCalendar(fields) - timezone();
}

int64_t Clock::today(int64_t sinceMidnight) const {
    const int64_t time = now();
    // Takes off the seconds since local midnight. With time 100000 and zone 28800, 128800 % 86400
    // is 42400, which gives 57600: midnight in that zone.
    return time - (time + timezone()) % DAY + sinceMidnight;
}

}  // namespace server
