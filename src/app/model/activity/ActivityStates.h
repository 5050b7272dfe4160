#pragma once

#include <optional>
#include <vector>

#include "app/model/TimeData.h"
#include "proto/activity.pb.h"

/// How far the player is in an activity, as its screen asks for it and changes it.
namespace game {

struct ActivityListData;

/// Null when the activity has no goal of this type.
const pb::GoalList::Goal* findGoal(const pb::GoalList& goals, int64_t type);
pb::GoalList::Goal* findGoal(pb::GoalList& goals, int64_t type);

/// The day on which a carnival began is day 1, unless it began at the stroke of midnight.
int carnivalDay(LocalTime began, LocalTime now);

/// The `state` of a step that the server doesn't count as reached.
inline constexpr int STEP_UNREACHED = 1;

/// A step of a goal, and how far the player is; `step` is null when there is none.
struct GoalStep {
    const pb::GoalList::Condition* step = nullptr;
    bool taken = false;
    int64_t progress = 0;

    /// The server counts it as reached, and its reward wasn't taken yet.
    bool waits() const { return step && !taken && step->state() != STEP_UNREACHED; }
};
/// By its condition, among those taken first.
GoalStep find(const pb::GoalList::Entity1& goal, int64_t cond);
/// By its number, in either entity, among the open ones first. The goal may be null.
GoalStep stepOf(const pb::GoalList::Goal* goal, int64_t idx);
/// Whether so much progress meets the step's condition. Of a rank, less is better.
bool reaches(int64_t goalType, int64_t progress, const pb::GoalList::Condition& step);
/// The reward of a step was taken.
void complete(pb::GoalList::Entity1& goal, int64_t idx);
/// The same for a step of either entity.
void complete(pb::GoalList::Goal& goal, int64_t idx);
/// The same for the fund.
void got_idx(pb::ActivityState::CatHand& fund, int64_t idx);

/// How often a gift for VIPs was bought; null for never.
const pb::ActivityState::VipGift::Record* get_info(const pb::ActivityState::VipGift& gifts,
                                                   int64_t idx);
void buy(pb::ActivityState::VipGift& gifts, int64_t idx);

/// The `status` of the first recharge.
enum FirstPayStatus { NEVER_PAID, FIRST_GIFT_WAITS, FIRST_GIFT_TAKEN };

/// The next reward for time online.
struct OnlineReward {
    const pb::ActivityConf::Online::Cell* reward = nullptr;
    int64_t remaining = 0;  ///< seconds; below 0 once they have passed
};
/// Nothing when all are taken, or none is on offer.
std::optional<OnlineReward> nextOnlineReward(const ActivityListData& activities);
/// Seconds until the player has been online for so long; below 0 once they have passed.
int64_t timeUntilOnlineFor(int64_t seconds, const pb::ActivityState& state);

/// The `status` of the monthly sign-in.
enum CheckInStatus { NOT_SIGNED, SIGNED_ONCE, SIGNED_FULLY };

/// One day of the monthly sign-in.
struct CheckInDay {
    int64_t id = 0;
    int64_t num = 0;
    std::optional<int> vip;  ///< the VIP level from which it is given twice
    bool operator==(const CheckInDay&) const = default;
};
std::vector<CheckInDay> getCheckInData(const pb::ActivityConf::CheckIn& conf);

}  // namespace game
