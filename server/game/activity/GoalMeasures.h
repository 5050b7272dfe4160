#pragma once

#include <span>

#include "proto/activity.pb.h"
#include "server/game/Deeds.h"

/// How the goals of the table Format are measured. Some read how the role stands (a level, a stage
/// cleared); the others count its deeds since the activity began.
namespace server {

/// Adds an unreached step. `para` holds its target; before that, for goals that count pets or
/// days, the grade, stars or amount that each must have.
void addStep(pb::GoalList& goals, int64_t type, int64_t index, std::span<const int64_t> para);

/// Whether a deed can bring any goal further.
bool servesGoals(const Deed& deed);
void countDeed(pb::GoalList& goals, const Deed& deed);

/// Reads the role's standing and marks the steps that are reached. Gives the progress of the goals
/// that have such a step anew; with `again` of all that have one unclaimed.
pb::MsgActivityNotifyNew measureGoals(const Role& role, pb::GoalList& goals, bool again = false);

}  // namespace server
