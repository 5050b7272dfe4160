#pragma once

#include <map>
#include <memory>
#include <optional>
#include <vector>

#include "app/model/TimeData.h"

namespace pb {
class Activity;
class ActivityState;
}  // namespace pb

namespace game {

/// Something that goes on for a time. The first three digits of its id are its kind.
struct Activity {
    int64_t id = 0;
    LocalTime starttime;
    LocalTime endtime;
    /// Its pictures, rewards and goals, as the server has sent them (proto/activity.proto).
    std::shared_ptr<const pb::Activity> message;

    int kind() const;
};

/// What goes on, and how far the player is in it.
struct ActivityListData {
    std::vector<Activity> current;
    /// The newest state of each kind of activity that the server has told of; null before the
    /// first. It lasts until logout, also for activities that are over.
    std::shared_ptr<pb::ActivityState> info;
    /// By kind, how many red points an activity has; a kind without any has no entry.
    std::map<int, int> pointList;

    /// `info`, or an empty state before the first.
    const pb::ActivityState& state() const;

    /// The first activity of a kind.
    const Activity* hasActivity(int kind) const;
    /// Its place, from 1, among the activities that have a tab.
    std::optional<int> tabOf(int kind) const;
    /// What is doubled is a `DoubleReward`, or the `Type` of a cat gate.
    enum DoubleReward { STAGES = 4, RUINS, GROUP_BATTLES, MONTH_CARD, YEAR_CARD };
    bool isDoubleReward(int kind) const;

    /// The reward of a new player's day, 1 to 7, was taken.
    bool getNewCheckInStatus(int day) const;

    /// Lit while the player can pay for the next fortune draw. `notify` posts
    /// ACTIVITY_UPDATE_POINT.
    void updatePointGodOfWealth(bool notify);

private:
    /// For an activity that has one red point at most.
    void setSingleFlag(int64_t activity, bool lit, bool notify);
};

}  // namespace game
