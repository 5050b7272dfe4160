#pragma once

#include <compare>
#include <cstdint>
#include <string_view>

#include "app/config/TimeSpans.h"
#include "engine/base/Calendar.h"

namespace game {

/// A moment in whole seconds, on one of the game's two clocks. Stamps of different clocks don't
/// mix.
template <class Clock>
struct Stamp {
    int64_t seconds = 0;

    Stamp operator+(int64_t more) const { return {seconds + more}; }
    Stamp operator-(int64_t less) const { return {seconds - less}; }
    int64_t operator-(Stamp other) const { return seconds - other.seconds; }
    auto operator<=>(const Stamp&) const = default;
    explicit operator bool() const { return seconds != 0; }
};
/// As the server writes it: seconds since 1970 began in UTC.
using ServerTime = Stamp<struct ServerClock>;
/// The wall clock of the server's country, which all players live by: see `calendar`.
using LocalTime = Stamp<struct LocalClock>;

/// The game's clock (`ixo.time`). The server sets it; in between it goes by itself, whatever the
/// phone's own clock and time zone are.
class TimeData {
public:
    void set(ServerTime now);
    /// How far the wall clock is ahead of UTC.
    void setTimezoneDiff(int64_t seconds) { timezoneDiff_ = seconds; }

    LocalTime toLocal(ServerTime time) const { return {time.seconds + timezoneDiff_}; }
    ServerTime toServer(LocalTime time) const { return {time.seconds - timezoneDiff_}; }

    /// With fractions; 0 before the server has told the time.
    double now() const;
    LocalTime nowtime() const { return {int64_t(now())}; }
    /// The same moment as it leaves the client.
    ServerTime serverTime() const { return toServer(nowtime()); }
    engine::CalendarTime calendar() const { return calendar(nowtime()); }

    static engine::CalendarTime calendar(LocalTime time) {
        return engine::utcCalendar(time.seconds);
    }
    static LocalTime at(const engine::CalendarTime& fields) {
        return {engine::fromUtcCalendar(fields)};
    }
    /// Days since 1970 began; it steps up at the wall clock's midnight.
    static int64_t dayId(LocalTime time) { return time.seconds >= 0 ? time.seconds / DAY : -1; }
    /// From a date like "2016/5/1 8:30" or "2016-05-01"; throws when there is no day in it.
    static LocalTime parse(std::string_view text);  ///< unused

private:
    int64_t timezoneDiff_ = 0;
    double told_ = 0;   ///< by the server, on the local clock
    double since_ = 0;  ///< when it was told, on the real clock
};

}  // namespace game
