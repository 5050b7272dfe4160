#pragma once

#include <cstdint>
#include <vector>

#include "app/config/table/Values.h"

namespace pb {
class ActivityCell;
class ActivityList;
class ActivityState;
}  // namespace pb

namespace game {

/// Replaces the activities that are on.
void parseActivityList(const pb::ActivityList& list);
/// How far the player is in activities: each part that is sent takes the place of the old one.
void parseActivity(const pb::ActivityState& state);
/// The same state, for a reply that changes one of its parts.
pb::ActivityState& editActivity();

/// What a step of an activity gives.
std::vector<ItemCount> parseRewards(const pb::ActivityCell& step);

}  // namespace game
