#pragma once

#include <cstdint>
#include <optional>

namespace pb {
class ActivityConf;
class ActivityList;
}  // namespace pb

/// The activities that run, by the table Activity and the server's age. Its first day is the one
/// on which they were first asked for, and stands in the world's `saved::ActivityCalendar`.
namespace server {

class World;

/// One run of an activity; the same id may come back weeks later.
struct ActivityRun {
    int64_t id = 0;
    int64_t start = 0;
};
std::optional<ActivityRun> currentRun(World& world, int kind);
/// The id of the running activity of a kind; 0 for none.
int64_t runningActivity(World& world, int kind);

/// Whether one of them doubles this `Type` of Activity_Double for now.
bool isDoubleReward(World& world, int type);

/// What an activity asks and gives, as the client is told.
pb::ActivityConf activityConf(World& world, int64_t activity);

/// All of them, each with what the tables of its kind ask and give.
pb::ActivityList activityList(World& world);

}  // namespace server
