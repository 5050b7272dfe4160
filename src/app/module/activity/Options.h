#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "app/extension/mvc/Screen.h"
#include "app/model/ActivityListData.h"

/// The activities and offers.
namespace game::activity {

struct FrameOptions {
    std::optional<int> index;   ///< the tab, by the place of its activity among the running ones
    std::optional<int> select;  ///< wins over `index`
    std::optional<int> focus;   ///< an offer to scroll to, for the tabs that this opening makes
};
inline constexpr Screen<FrameOptions> ACTIVITY_FRAME{"ActivityFrame"};

/// A new player's seven days, outside the frame.
inline constexpr Screen<> NEW_CHECK_IN_PUSH{"NewCheckInPush"};

struct TopOptions {
    std::vector<Activity> list;  ///< the featured ones, which have pictures
};
inline constexpr Screen<TopOptions> ACTIVITY_TOP{"ActivityTop"};

struct FirstChargeOptions {
    int64_t id = 0;  ///< a row of VIP_reward
};
inline constexpr Screen<FirstChargeOptions> ACTIVITY_FIRST_A{"ActivityFirstA"};
inline constexpr Screen<FirstChargeOptions> ACTIVITY_FIRST_B{"ActivityFirstB"};
inline constexpr Screen<FirstChargeOptions> ACTIVITY_FIRST_C{"ActivityFirstC"};
inline constexpr Screen<FirstChargeOptions> ACTIVITY_FIRST_D{"ActivityFirstD"};
inline constexpr Screen<FirstChargeOptions> ACTIVITY_FIRST_E{"ActivityFirstE"};

inline constexpr Screen<> ACTIVITY_VIP_EXP{"ActivityVipExp"};
inline constexpr Screen<> ACTIVITY_TIME_ONLINE{"ActivityTimeOnline"};
inline constexpr Screen<> ACTIVITY_SCORE_RANK_LAST_RANK{"ActivityScoreRankLastRank"};

}  // namespace game::activity
