#pragma once

#include <functional>
#include <vector>

#include "app/model/TimeData.h"

namespace pb {
class DevilResetTimesResp;
}

namespace game {

/// The devil of the day, and how much of it the player has beaten off.
struct DevilTrial {
    struct Difficulty {
        int week_idx = 0;  ///< unused
        int type = 0;
    };
    struct Damage {
        int type = 0;
        int64_t damage = 0;
        int64_t got_reward_damage = 0;  ///< up to which rewards were taken
    };

    int challenge_times = 0;  ///< fights left
    int max_challenge_times = 0;
    int perday_reset_times = 0;               ///< resets left
    std::vector<Difficulty> difficultyinfos;  ///< by day of the week
    std::vector<Damage> devdamageinfos;
    LocalTime next_refresh_time;

    Damage damageOf(int type) const;
    /// The highest difficulty that is open on a weekday, Monday is 1; 0 for none.
    int openOn(int weekday) const;
};

/// The devil trials, asked for when somebody wants to see them.
class DeviltrialsData {
public:
    struct Data {
        DevilTrial dtinfo;
        int weekidx = 0;  ///< today's place in the week
    };
    using Callback = std::function<void(const Data&)>;

    bool dirty = true;  ///< what is known is stale
    Data data;

    /// Calls back at once, or when the server has answered.
    void fetch(Callback done = {}, bool force = false);
    void markAsDirty() { dirty = true; }
    /// The player has paid for more fights.
    void syncDTinfo(const pb::DevilResetTimesResp& resp);
};

}  // namespace game
