#pragma once

#include <vector>

#include "app/model/TimeData.h"

namespace game {

/// One of the gates behind which cats wait to be fought.
struct EdenGate {
    struct Difficulty {
        int type = 0;
        int state = 0;
    };

    int challenge_times = 2;  ///< fights of today
    int max_challenge_times = 2;
    ServerTime last_refresh_time;  ///< unused
    bool open_flag = false;
    bool debug_flag = false;  ///< open for a test: fights aren't counted
    std::vector<Difficulty> difficultyinfos;
};

/// The laboratory, where cats guard fragments.
struct EdenLab {
    struct Stage {
        int64_t stage_id = 0;
        int challenge_times = 0;  ///< unused
    };

    int challenge_times = 2;
    int max_challenge_times = 2;
    int refresh_times = 0;
    ServerTime last_manual_refresh_time;  ///< unused
    ServerTime last_refresh_time;         ///< unused
    bool open_flag = true;
    std::vector<Stage> stage_list;
};

/// The cats of the isles.
struct EdenListData {
    EdenGate cat_coin;
    EdenGate cat_exp;
    EdenGate cat_run;
    EdenGate cat_diamond;
    EdenLab cat_fragment;
};

}  // namespace game
