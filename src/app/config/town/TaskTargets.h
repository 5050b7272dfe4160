#pragma once

#include <array>
#include <string_view>
#include <vector>

#include "app/config/town/Task.h"

/// What tasks ask for, and where it can be met.
namespace game {

/// The kinds of targets of the task list. Each has its words and its way in `TargetClass`; the
/// local server counts them.
inline constexpr std::string_view LISTED_TARGETS[] = {"stage",
                                                      "monster",
                                                      "item",
                                                      "event",
                                                      "petlevel",
                                                      "achievement",
                                                      "countskilllevel",
                                                      "countequiplevel",
                                                      "countequipgrow",
                                                      "countpetlevel",
                                                      "countpetstar",
                                                      "countpetjobevolve",
                                                      "countroletalentlevel",
                                                      "countpettalentlevel",
                                                      "stagestar",
                                                      "acstagenum",
                                                      "acrelic",
                                                      "pvpcount",
                                                      "actower",
                                                      "acownboss",
                                                      "acteamboss",
                                                      "actalk",
                                                      "jobevolvecount",
                                                      "ghpve",
                                                      "acshare"};
/// Those of the task before a new calling, which the leader's quality tab lists (`QualityJobCell`).
inline constexpr std::string_view CALLING_TARGETS[] = {"item",    "stage",         "star",
                                                       "monster", "refinedweapon", "acpetnum"};

/// A task's targets in order; a gap ends them.
std::vector<TaskTarget> taskTargets(const TaskRow& task);
/// What is said of each of them, in the same order.
std::array<const TaskNote*, 4> taskNotes(const TaskRow& task);

}  // namespace game
