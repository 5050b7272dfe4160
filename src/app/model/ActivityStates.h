#pragma once

#include <optional>
#include <vector>

#include "proto/activity.pb.h"

/// How far the player is in an activity, as its screen asks for it and changes it.
namespace game {

/// A step of a goal, among those taken first; null when none has this condition.
struct GoalStep {
    const pb::GoalList::Condition* step = nullptr;
    bool taken = false;
};
GoalStep find(const pb::GoalList::Entity1& goal, int64_t cond);
/// The reward of a step was taken.
void complete(pb::GoalList::Entity1& goal, int64_t idx);
/// The same for the fund.
void got_idx(pb::ActivityState::CatHand& fund, int64_t idx);

/// How often a gift for VIPs was bought; null for never.
const pb::ActivityState::VipGift::Record* get_info(const pb::ActivityState::VipGift& gifts,
                                                   int64_t idx);
void buy(pb::ActivityState::VipGift& gifts, int64_t idx);

/// One day of the monthly sign-in.
struct CheckInDay {
    int64_t id = 0;
    int64_t num = 0;
    std::optional<int> vip;  ///< the VIP level from which it is given twice
    bool operator==(const CheckInDay&) const = default;
};
std::vector<CheckInDay> getCheckInData(const pb::ActivityConf::CheckIn& conf);

}  // namespace game
