#pragma once

#include <optional>

namespace game {

/// The hunt: stages that grow harder and harder.
class HuntingData {
public:
    struct Data {
        int cur_level = 1;  ///< the next to fight
        int manual_reset_times = 0;
        int max_manual_reset_times = 0;
        int history_max_level = 0;
        int today_cur_level_calngtms = 0;  ///< fights of today for this level
    };

    std::optional<Data> data;  ///< none until the server has sent it

    int getCurLevel() const;
    int getMaxLevel() const;
    bool isChallengeMax() const;
    static int getChalleneMax() { return 10; }
    bool stageIsPassed(int level) const;

    struct Sweep {
        int best = 0;
        int last = 0;  ///< up to which stages are won without a fight
    };
    std::optional<Sweep> getSweepData() const;
};

}  // namespace game
