/*
 * Turns amounts and seconds into the short texts that screens show. Countdowns first pass through
 * wholeSeconds, which cuts off fractions and negative values, and then differ in which larger
 * units they drop or keep. Texts for time gone by pick one unit and cut off the rest. Words and
 * date patterns come from ixo.text, so the language has to be there before those are called.
 */
#include "app/utils/AmountsAndTimes.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/TimeSpans.h"
#include "app/config/text/FormatText.h"
#include "engine/base/Calendar.h"

namespace game {

namespace {

// The comparison also turns NaN into 0. The cap keeps the conversion within int64_t, which ends
// near 9.2e18; beyond that the result would be undefined.
int64_t wholeSeconds(double seconds) { return seconds > 0 ? int64_t(std::min(seconds, 1e18)) : 0; }

std::string twoDigits(int64_t number) { return formatText("%02d", number); }

std::string hoursMinutesSeconds(int64_t seconds) {
    return formatText("%02d:%02d:%02d", seconds / HOUR, seconds % HOUR / MINUTE, seconds % MINUTE);
}

std::string minutesSeconds(int64_t seconds) {
    return formatText("%02d:%02d", seconds / MINUTE, seconds % MINUTE);
}

}  // namespace

std::string formatn(int64_t amount) {
    std::string text = std::to_string(amount);
    const size_t sign = amount < 0 ? 1 : 0;
    // Works from the right, so the places still to come don't shift. "-1234567" gets commas at 5
    // and then at 2 and becomes "-1,234,567". Counting the sign keeps "-123" from turning into
    // "-,123".
    for (size_t end = text.size(); end > sign + 3;) text.insert(end -= 3, 1, ',');
    return text;
}

std::string formatNumber(int64_t amount) {
    // Anything below 1000, negative amounts included, has unit 1 and is written out in full.
    const int64_t unit = amount >= 1'000'000 ? 1'000'000 : amount >= 1000 ? 1000 : 1;
    std::string text = std::to_string(amount / unit);
    // One digit, cut off, and left out when it is 0: 1999 gives "1.9K", and 1050 gives "1K".
    if (const int64_t tenths = amount % unit * 10 / unit) text += "." + std::to_string(tenths);
    return text + (unit == 1'000'000 ? "M" : unit == 1000 ? "K" : "");
}

std::string toCountTime(double seconds, bool withDays) {
    const int64_t left = wholeSeconds(seconds);
    // Whole days are dropped without a sign of it: 25 hours show as "01:00:00". toCountTime3 keeps
    // them.
    if (!withDays) return hoursMinutesSeconds(left % DAY);
    return twoDigits(left / DAY) + ixo.text("common.days_unit") + twoDigits(left % DAY / HOUR) +
           ixo.text("common.hours_unit") + twoDigits(left % HOUR / MINUTE) +
           ixo.text("common.minutes_unit") + twoDigits(left % MINUTE) +
           ixo.text("common.seconds_unit");
}

// Whole hours are dropped: 3725 seconds give "02:05" here and "62:05" in getMinTime.
std::string toCountTime1(double seconds) { return minutesSeconds(wholeSeconds(seconds) % HOUR); }

std::string toCountTime3(double seconds) { return hoursMinutesSeconds(wholeSeconds(seconds)); }

std::string getMinTime(double seconds) { return minutesSeconds(wholeSeconds(seconds)); }

std::string dateText(const engine::CalendarTime& day) {
    return ixo.text("common.date_pattern", day.year, day.month, day.day);
}

std::string dateAndTimeText(const engine::CalendarTime& time) {
    return ixo.text("common.date_and_time_pattern", time.year, time.month, time.day, time.hour,
                    time.minute);
}

int getNowHour(int64_t seconds) { return engine::utcCalendar(seconds).hour; }

std::string formatTimeStampHM(int64_t seconds) {
    const engine::CalendarTime fields = engine::localCalendar(seconds);
    return formatText("%02d:%02d", fields.hour, fields.minute);
}

std::string getAreaTime(int64_t seconds) {
    // Exactly ten days still count as days. A negative span, from a stamp that lies ahead, also
    // ends here.
    if (seconds < 0 || seconds > 10 * DAY) return ixo.text("common.long_ago");
    // Less than a minute shows as 0 minutes; formatTimeDuration has words of its own for that.
    if (seconds < HOUR) return ixo.text("common.minutes_ago", seconds / MINUTE);
    if (seconds < DAY) return ixo.text("common.hours_ago", seconds / HOUR);
    return ixo.text("common.days_ago", seconds / DAY);
}

std::string inLargestUnit(int64_t seconds, TextName minutes, TextName hours, TextName days) {
    // The rest is cut off, so 119 minutes are 1 hour.
    if (seconds < HOUR) return std::to_string(seconds / MINUTE) + ixo.text(minutes);
    if (seconds < DAY) return std::to_string(seconds / HOUR) + ixo.text(hours);
    return std::to_string(seconds / DAY) + ixo.text(days);
}

std::string formatTimeDuration(int64_t seconds) {
    // Catches negative spans too, so a stamp slightly ahead of the clock reads as just now.
    if (seconds < MINUTE) return ixo.text("common.just_now");
    return inLargestUnit(seconds, "common.minutes_ago_ending", "common.hours_ago_ending",
                         "common.days_ago_ending");
}

}  // namespace game
