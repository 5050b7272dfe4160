#pragma once

#include <optional>

#include "app/model/TimeData.h"

namespace game {

/// The hunt: stages that grow harder and harder.
class HuntingData {
public:
    struct Data {
        int cur_level = 1;  ///< the next to fight
        int manual_reset_times = 0;
        int max_manual_reset_times = 0;  ///< unused
        int history_max_level = 0;
        int today_cur_level_calngtms = 0;  ///< fights of today for this level
        LocalTime received = {};           ///< the counts hold until the midnight after it
    };

    Data data;

    /// Fights that a day has for a level.
    static constexpr int getChalleneMax() { return 10; }
    bool isChallengeMax() const { return data.today_cur_level_calngtms >= getChalleneMax(); }

    /// The next to fight, or the last when all are won.
    int getCurLevel() const;
    static int getMaxLevel();
    bool stageIsPassed(int level) const { return level < data.cur_level; }

    struct Sweep {
        int best = 0;
        int last = 0;  ///< up to which stages are won without a fight
    };
    std::optional<Sweep> getSweepData() const;
};

}  // namespace game
