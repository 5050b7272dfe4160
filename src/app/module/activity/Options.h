#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <vector>

#include "app/config/table/Values.h"
#include "app/extension/mvc/Screen.h"
#include "app/model/ResourceSync.h"
#include "app/model/activity/ActivityListData.h"
#include "app/model/goods/Drawn.h"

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
inline constexpr Screen<> ACTIVITY_WELCOME{"ActivityWelcome"};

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

struct EquipSelectorOptions {
    std::function<void(const EquipRecord* piece)> cb = {};  ///< null for an empty slot
};
inline constexpr Screen<EquipSelectorOptions> EQUIP_SELECTOR{"EquipSelector"};

struct CardExOptions {
    int64_t value = 0;  ///< a row of Card
};
inline constexpr Screen<CardExOptions> ACTIVITY_CARD_EX{"ActivityCardEx"};

struct LimitExOptions {
    ItemCount value = {};           ///< what is made
    std::function<void()> cb = {};  ///< the records have the exchange
};
inline constexpr Screen<LimitExOptions> ACTIVITY_LIMIT_EX_POP{"ActivityLimitExPop"};

struct CashShopOptions {
    int64_t value = 0;  ///< the pack's `shop_item_id`
    Activity act = {};
    std::function<void()> ctl = {};  ///< the server allows the purchase, which begins now
};
inline constexpr Screen<CashShopOptions> ACTIVITY_CASH_SHOP{"ActivityCashShop"};

struct ScoreResultOptions {
    std::vector<Drawn> showList = {};
    ResourceSummary syncReuslt = {};
    bool single = true;
    ItemCount costData = {};
    std::function<void()> restart = {};  ///< makes the same draw again
    int64_t addScore = 0;
};
inline constexpr Screen<ScoreResultOptions> ACTIVITY_SCORE_RANK_RESULT{"ActivityScoreRankResult"};

struct ScoreRewardOptions {
    Activity activity = {};
    int64_t score = 0;
};
inline constexpr Screen<ScoreRewardOptions> ACTIVITY_SCORE_RANK_REWARD{"ActivityScoreRankReward"};
inline constexpr Screen<> ACTIVITY_SCORE_RANK_LAST_RANK{"ActivityScoreRankLastRank"};

}  // namespace game::activity
