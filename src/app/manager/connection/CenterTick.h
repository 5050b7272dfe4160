#pragma once

#include <cstdint>

#include "app/model/TimeData.h"
#include "engine/scene/Timers.h"

namespace game {

/// The timer that runs while the player is logged in: heartbeats, which sync the time, money and
/// stamina, and in the world a new day's activities, news of the arena's cup and of the
/// territories.
class CenterTick {
public:
    CenterTick();

    /// The next regular heartbeat is a whole interval away.
    void restart() { untilHeartbeat_ = heartInterval_; }
    /// Holds from the next heartbeat on, also for later logins.
    void setHeartInterval(int64_t seconds) { heartInterval_ = seconds; }

    /// Whoever has logged in again has all that was new more than an hour ago.
    void skipRefresh();

    /// A missing reply ends no connection: net/Timeouts.h says what does.
    void heartBeat();
    /// Asks which activities are on, then how far the player is in them. Posts REFRESH_ACTIVITY.
    void force_refresh_activity();

private:
    void second();
    bool hasSlept();
    void recoverStamina();
    void followDay();
    static void beginDay();
    void refreshDay();
    static void refreshRuins();
    void refreshCup();
    void checkTerritories();

    engine::TimerSet timers_;
    int64_t heartInterval_, untilHeartbeat_;
    int untilCup_, untilTerritories_;
    double deviceAhead_;    ///< of the steady clock
    LocalTime lastSecond_;  ///< in the world; 0 outside
    LocalTime refreshed_;   ///< up to this midnight or five in the morning
};

}  // namespace game
