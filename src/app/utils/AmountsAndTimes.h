#pragma once

#include <cstdint>
#include <string>

#include "app/config/table/Values.h"

namespace engine {
struct CalendarTime;
}

/// Amounts and times as the screens write them. Lengths of time are in config/TimeSpans.h.
namespace game {

/// An amount in groups of three digits: 1,234,567.
std::string formatn(int64_t amount);
/// An amount in few letters: 999, 1.5K, 25M. What doesn't fit is cut off, never rounded.
std::string formatNumber(int64_t amount);

// ---- Countdowns. Fractions of a second are cut off, and time that has run out shows as 0.

/// "01:00:00", the hours within the day; or with days, "01d 01h 00m 00s".
std::string toCountTime(double seconds, bool withDays = false);
/// "02:05", the minutes within the hour.
std::string toCountTime1(double seconds);
/// "25:00:00", with all hours.
std::string toCountTime3(double seconds);
inline constexpr auto& formatTimeStamp = toCountTime3;
/// "62:05", with all minutes: the clock of a battle.
std::string getMinTime(double seconds);

// ---- Days and times of day

/// "2026-05-16", in the language's order.
std::string dateText(const engine::CalendarTime& day);
/// "2026-05-16 08:30".
std::string dateAndTimeText(const engine::CalendarTime& time);
/// Of the seconds of a LocalTime.
int getNowHour(int64_t seconds);  ///< unused
/// "08:30": the seconds of a ServerTime, as the device's own clock would show them.
std::string formatTimeStampHM(int64_t seconds);  ///< unused

// ---- Time gone by

/// When somebody was last seen: "5 min ago" … "10 d ago", then "Long ago".
std::string getAreaTime(int64_t seconds);
/// "5 min" … "40 d": the largest unit that fits, and its text.
std::string inLargestUnit(int64_t seconds, TextName minutes, TextName hours, TextName days);
/// When something happened: "just now", "5 min ago" … "40 d ago".
std::string formatTimeDuration(int64_t seconds);
/// Between two stamps of one clock.
template <class Stamp>
std::string formatTimeDuration(Stamp now, Stamp then) {
    return formatTimeDuration(now - then);
}

}  // namespace game
