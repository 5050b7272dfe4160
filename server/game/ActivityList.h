#pragma once

#include <cstdint>

namespace pb {
class ActivityList;
}

/// The activities that run, by the table Activity and the server's age. Its first day is the one
/// on which they were first asked for, and stands in the world's `saved::ActivityCalendar`.
namespace server {

class World;

/// The id of the running activity of a kind; 0 for none.
int64_t runningActivity(World& world, int kind);

/// One of them doubles the rewards of this kind of play (see ActivityListData).
bool isDoubleReward(World& world, int type);

/// All of them, each with what the tables of its kind ask and give.
pb::ActivityList activityList(World& world);

}  // namespace server
