#pragma once

#include <array>
#include <vector>

#include "app/config/heroes/Job_baoxiang.h"
#include "app/config/heroes/Units.h"
#include "app/config/table/Tables.h"

/// What depends on the leader's calling: tasks between its forms, chests, awakening.
namespace game {

/// The task that stands in the leader's way at this quality step, or 0. The form counts from 1.
int64_t jobTask(const Tables& tables, Job job, int evolve, int form);
/// The first step from this one on that has such a task, or 0.
int nextJobTaskStep(const Tables& tables, Job job, int evolve, int form);

bool isJobChest(int64_t item);
const std::vector<ItemCount>& chestContent(const Job_baoxiangRow& chest, Job job);
/// Puts the content for this calling in the place of each job chest; a chest's count is dropped.
std::vector<ItemCount> openJobChests(const Tables& tables, const std::vector<ItemCount>& rewards,
                                     Job job);
/// What an icon shows for an item: of a job chest the first thing in it.
ItemCount shownItem(const Tables& tables, ItemCount item, Job job);

struct WakeupRow;
/// One of the four kinds of awakening, or null.
const WakeupRow* awakening(const Tables& tables, Job job, int aptitude, int type);
/// What the levels of the four kinds give together.
std::vector<AttrAmount> awakened(const Tables& tables, Job job, int aptitude,
                                 const std::array<int, 4>& levels);

}  // namespace game
