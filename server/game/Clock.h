#pragma once

#include <cstdint>
#include <optional>
#include <string_view>
#include <utility>

#include "app/config/TimeSpans.h"
#include "engine/base/Calendar.h"

namespace server {

using game::DAY, game::HOUR, game::MINUTE, game::WEEK;

/// The server's clock and time zone: the machine's, until they are set. Times are seconds since
/// 1970 began in UTC, as on the wire; hours and dates are those of the server's time zone.
class Clock {
public:
    int64_t now() const;
    /// With fractions.
    double exactNow() const;
    /// From here on it runs by `engine::realNow`, as the client's clock does, so a test that
    /// controls the real clock moves both.
    void set(int64_t time);
    /// Takes "2024-05-06", "2024-05-06 20:30", "20:30" (today), each with optional seconds and
    /// time zone ("20:30:15 +08:00"). Throws std::invalid_argument on anything else.
    void set(std::string_view text);
    /// Moves only this clock.
    void skip(int64_t seconds);

    /// Seconds ahead of UTC.
    int64_t timezone() const;
    void setTimezone(int64_t seconds) { timezone_ = seconds; }

    engine::CalendarTime calendar(int64_t time) const;
    engine::CalendarTime calendar() const { return calendar(now()); }
    int64_t at(const engine::CalendarTime& fields) const;
    /// The moment of today that is so many seconds after midnight: `today(20 * HOUR)`.
    int64_t today(int64_t sinceMidnight = 0) const;
    /// Days since 1970 began, as the client counts them: it steps up at midnight.
    int64_t dayId() const { return (now() + timezone()) / DAY; }

    /// While it lives, the clock shows one time.
    class Stop {
    public:
        Stop(Clock& clock, double time)
            : clock_(clock), before_(std::exchange(clock.stopped_, time)) {}
        ~Stop() { clock_.stopped_ = before_; }
        Stop(const Stop&) = delete;
        Stop& operator=(const Stop&) = delete;

    private:
        Clock& clock_;
        std::optional<double> before_;
    };

private:
    double runningNow() const;

    std::optional<double> stopped_;
    std::optional<double> ahead_;  ///< of `engine::realNow`, once set
    std::optional<int64_t> timezone_;
};

}  // namespace server
