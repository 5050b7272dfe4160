/*
 * Works out from table rows when an activity runs, how often a price can be paid, and what a task
 * or a place leads to. The functions keep no state: tables, times and holdings come in as
 * arguments. activityRun takes the first start from firstStart and moves it on to the current
 * repetition.
 */
#include "app/config/activity/ActivityRules.h"

#include <algorithm>
#include <chrono>
#include <limits>

#include "app/config/TimeSpans.h"
#include "app/config/activity/ActivityKinds.h"
#include "app/config/activity/Activity_Cai.h"
#include "app/config/activity/Activity_Carnival.h"
#include "app/config/activity/Activity_PaiMing_Reward.h"

namespace game {

namespace {

// A small Activity_Start counts days from 1: if the server opened on day 100 since 1970, a start
// of 3 gives the midnight that begins day 102. A larger one is cut up by its digits: 2024031508 is
// 8 o'clock on 15 March 2024.
int64_t firstStart(const ActivityRow& activity, int64_t opened) {
    using namespace std::chrono;
    constexpr int64_t EARLIEST_DATE = 1970'01'01'00;
    const int64_t start = activity.Activity_Start;
    if (start < EARLIEST_DATE) return (opened / DAY + start - 1) * DAY;
    const sys_days date =
        year(int(start / 1'00'00'00)) / int(start / 1'00'00 % 100) / int(start / 100 % 100);
    return date.time_since_epoch().count() * DAY + start % 100 * HOUR;
}

}  // namespace

int activityKind(int64_t activity) {
    while (activity > 999) activity /= 10;
    return int(activity);
}

std::optional<Period> activityRun(const ActivityRow& activity, int64_t opened, int64_t now) {
    constexpr int64_t FOR_EVER = 3650 * DAY;
    int64_t start = firstStart(activity, opened);
    if (now < start) return {};
    // With Group 2 and now 31 days after the first start, 31 % 14 leaves 3, so this run began 3
    // days ago. The check above must come first: a negative remainder would put the start after
    // now.
    if (activity.Group > 0) start = now - (now - start) % (activity.Group * WEEK);
    const Period run{start, start + (activity.LastTime > 0 ? activity.LastTime * DAY : FOR_EVER)};
    return run.holds(now) ? std::optional(run) : std::nullopt;
}

int fortuneDrawPrice(const Tables& tables, int level) {
    const Activity_CaiRow* draw = tables.find<Activity_CaiRow>(level);
    return draw ? draw->Grade : 0;
}

int fortuneDrawsLeft(const Tables& tables, int level) {
    // The draw of the level itself still counts: with 8 rows, level 3 has 6 left and level 9 has
    // none. This relies on levels that are numbered from 1 without gaps.
    return level > 0 ? std::max(0, int(tables.all<Activity_CaiRow>().size()) - level + 1) : 0;
}

int64_t timesAffordable(const std::vector<ItemCount>& price, const Holdings& held) {
    // Stays at this maximum when no part has a positive count, so callers must be ready for it.
    int64_t times = std::numeric_limits<int64_t>::max();
    for (const ItemCount& part : price)
        if (part.count > 0) times = std::min(times, held(part.id) / part.count);
    return times;
}

int carnivalTab(const Tables& tables, int kind, int task) {
    const Activity_CarnivalRow* row = kind == activity_kind::FESTIVAL_CARNIVAL
                                          ? tables.find<Activity_Festival_CarnivalRow>(task)
                                          : tables.find<Activity_CarnivalRow>(task);
    return row ? row->TabType : 0;
}

std::vector<ItemCount> rankingReward(const Tables& tables, int64_t activity, int place) {
    const auto* band = tables.all<Activity_PaiMing_RewardRow>().first([&](const auto& row) {
        return row.Activity_ID == activity && row.Rank_Bottom <= place && place <= row.Rank_Top;
    });
    return band ? band->Reward : std::vector<ItemCount>();
}

}  // namespace game
