/*
 * Answers questions about campsites by searching the camp rows in file order, and collects a
 * task's filled targets.
 */
#include "app/config/TownRules.h"

#include <algorithm>

#include "app/config/Camp.h"

namespace game {

int64_t defaultCampsite(const Tables& tables, int chapter) {
    const Table<CampRow>& camps = tables.all<CampRow>();
    const CampRow* camp =
        camps.first([&](const CampRow& row) { return row.Camp_ID == chapter && row.Beginning; });
    // Without a row marked as the beginning, the chapter's first row serves.
    if (!camp) camp = camps.first([&](const CampRow& row) { return row.Camp_ID == chapter; });
    return camp ? camp->ID : 0;
}

int chapterOfNpc(const Tables& tables, int64_t npc) {
    // For somebody who stands in several chapters, the first matching row decides.
    const CampRow* camp = tables.all<CampRow>().first(
        [&](const CampRow& row) { return std::ranges::count(row.NPC, npc, &FixedNpc::npc) > 0; });
    return camp ? camp->Camp_ID : 0;
}

std::vector<TaskTarget> taskTargets(const TaskRow& task) {
    std::vector<TaskTarget> targets;
    for (const TaskTarget* target : {&task.TAG_1, &task.TAG_2, &task.TAG_3, &task.TAG_4}) {
        // With TAG_1 and TAG_3 filled but TAG_2 empty, only TAG_1 is returned.
        if (target->type.empty()) break;
        targets.push_back(*target);
    }
    return targets;
}

}  // namespace game
