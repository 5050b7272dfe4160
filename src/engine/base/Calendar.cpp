/*
 * Converts between stamps and calendar fields, and supplies a device clock and an offset from UTC
 * that can both be replaced. While an offset is set, the local functions shift the stamp by it and
 * use the UTC pair instead of the system's time zone.
 */
#include "engine/base/Calendar.h"

#include <chrono>
#include <ctime>

#include "engine/base/Clock.h"

namespace engine {

namespace {

std::optional<double> setTime;
double setAt = 0;  ///< on the real clock
std::optional<int> setOffset;

CalendarTime fromTm(const std::tm& tm) {
    return {tm.tm_year + 1900, tm.tm_mon + 1, tm.tm_mday, tm.tm_hour,
            tm.tm_min,         tm.tm_sec,     tm.tm_wday};
}

std::tm toTm(const CalendarTime& fields) {
    std::tm tm{};
    tm.tm_year = fields.year - 1900;
    tm.tm_mon = fields.month - 1;
    tm.tm_mday = fields.day;
    tm.tm_hour = fields.hour;
    tm.tm_min = fields.minute;
    tm.tm_sec = fields.second;
    // Lets mktime work out whether summer time holds at that date.
    tm.tm_isdst = -1;
    return tm;
}

}  // namespace

double deviceTime() {
    using namespace std::chrono;
    // Runs on from the set time by what the real clock has gained since.
    if (setTime) return *setTime + (realNow() - setAt);
    return duration<double>(system_clock::now().time_since_epoch()).count();
}

CalendarTime localCalendar(int64_t stamp) {
    if (setOffset) return utcCalendar(stamp + *setOffset);
    const std::time_t time = stamp;
    std::tm tm{};
    localtime_r(&time, &tm);
    return fromTm(tm);
}

CalendarTime utcCalendar(int64_t stamp) {
    const std::time_t time = stamp;
    std::tm tm{};
    gmtime_r(&time, &tm);
    return fromTm(tm);
}

int64_t fromLocalCalendar(const CalendarTime& fields) {
    if (setOffset) return fromUtcCalendar(fields) - *setOffset;
    std::tm tm = toTm(fields);
    return std::mktime(&tm);
}

int64_t fromUtcCalendar(const CalendarTime& fields) {
    std::tm tm = toTm(fields);
    return timegm(&tm);
}

int utcOffset(int64_t stamp) {
    // Reads the local fields as if they were UTC: two hours ahead, stamp 0 shows 02:00, which
    // makes 7200 - 0.
    return static_cast<int>(fromUtcCalendar(localCalendar(stamp)) - stamp);
}

void setDeviceTime(std::optional<double> seconds) {
    setTime = seconds;
    setAt = realNow();
}

void setUtcOffset(std::optional<int> seconds) { setOffset = seconds; }

}  // namespace engine
