#pragma once

#include <map>
#include <memory>
#include <optional>
#include <set>
#include <tuple>
#include <vector>

#include "app/model/TimeData.h"

namespace pb {
class Activity;
class ActivityConf;
class ActivityState;
class ActivityState_SinglePayments_Reward;
class GoalList;
class GoalList_Goal;
class MsgActivityNotifyNew;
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

    /// The kinds of `current`, in its order.
    std::vector<int> kinds() const;
    /// The first activity of a kind.
    const Activity* hasActivity(int kind) const;
    /// Its place, from 1, among the activities that have a tab.
    std::optional<int> tabOf(int kind) const;
    /// Null when the activity isn't running.
    const pb::ActivityConf* getRewardConfs(int64_t activity) const;
    /// The goals of a goal activity, or one of them; null when the server has told of none.
    const pb::GoalList* getTargetStatus(int64_t activity) const;
    const pb::GoalList_Goal* getTargetStatus(int64_t activity, int64_t goalType) const;
    /// The festival's carnival while it lasts, else that of new players, else null.
    const pb::GoalList* getCurCarnival() const;
    /// Whether an activity doubles this `Type` of Activity_Double for now.
    bool isDoubleReward(int type) const;

    // ---- What was taken and what waits

    /// Today's sign-in was made.
    bool getCheckInStatus() const;
    /// The reward of a new player's day, 1 to 7, was taken.
    bool getNewCheckInStatus(int day) const;
    /// The reward for recharging so much, today or in all, was not taken yet.
    bool getDailyPayStatus(int64_t limit) const;
    bool getAllPayStatus(int64_t limit) const;
    /// Null when no single recharge of this amount was made.
    const pb::ActivityState_SinglePayments_Reward* getOnePayStatus(int64_t money) const;

    /// The daily sign-in, or its second helping for VIPs.
    bool checkInWaits() const;
    /// One of the seven days of a new player.
    bool newCheckInWaits() const;
    /// Today's diamonds of the month card or the year card.
    bool contractWaits() const;

    // ---- Red points. They are kept by kind: any id of a kind names the same count.

    /// `inner` also marks a place inside the activity: a level of the fund, or a carnival's task,
    /// which is counted under its tab.
    void addPointFlag(int64_t activity, std::optional<int64_t> inner = {});
    void removePointFlag(int64_t activity);
    /// Leaves the activity's own count alone.
    void removePointListInner(int64_t activity, int64_t inner);
    int getPointListInner(int64_t activity, int64_t inner) const;
    int getPointCount(int64_t activity) const;

    // ---- Their rules (ActivityPoints.cpp). A rule does nothing while its state is unknown.
    // `notify` posts ACTIVITY_UPDATE_POINT. The menu's dot follows at `updateActivityFlag`.

    /// All rules but the first recharge's.
    void initPoint();

    // One point at most, lit while something waits.
    void updatePointGodOfWealth(bool notify);
    void updatePointCheckIn(bool notify);
    void updatePointNewCheckIn(bool notify);
    void updatePointContract(bool notify);
    void updatePointFirst(bool notify);  ///< unused
    void updatePointScoreRank(bool notify);
    void updatePointCardEx(bool notify);

    // One point for each reward, once until logout; whoever claims the reward removes it.
    void updatePointFlagWithAllPay();
    void updatePointFlagFinacial(bool notify);
    void updatePointSerialCharge();
    void updatePointTaskReward();
    void updatePointFlagWithCarnival();
    /// The same for progress that the server pushes.
    void updatePointFlagReward(const pb::MsgActivityNotifyNew& push);

private:
    /// A reward: its activity, the type of its goal (0 without one), and its number there.
    using Reward = std::tuple<int64_t, int64_t, int64_t>;

    void setSingleFlag(int64_t activity, bool lit, bool notify);
    /// False when the reward has had its point already.
    bool countOnce(const Reward& reward, int64_t activity, std::optional<int64_t> inner = {});
    void countGoal(int kind, int64_t goalType);
    void countReached(int64_t activity, const pb::GoalList_Goal& goal);
    void countCarnivalPush(const pb::MsgActivityNotifyNew& push);
    void countTaskPush(const pb::MsgActivityNotifyNew& push);
    void countGoalPush(const pb::MsgActivityNotifyNew& push);

    std::map<std::pair<int, int64_t>, int> innerPoints_;  ///< by kind and place
    std::set<Reward> counted_;
};

}  // namespace game
