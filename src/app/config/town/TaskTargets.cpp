/*
 * Gathers a task's numbered columns into lists that can be looped over.
 */
#include "app/config/town/TaskTargets.h"

namespace game {

std::vector<TaskTarget> taskTargets(const TaskRow& task) {
    std::vector<TaskTarget> targets;
    for (const TaskTarget* target : {&task.TAG_1, &task.TAG_2, &task.TAG_3, &task.TAG_4}) {
        if (target->type.empty()) break;
        targets.push_back(*target);
    }
    return targets;
}

std::array<const TaskNote*, 4> taskNotes(const TaskRow& task) {
    // These point into the row, so it must outlive them; unused notes are included.
    return {&task.NOTE_1, &task.NOTE_2, &task.NOTE_3, &task.NOTE_4};
}

}  // namespace game
