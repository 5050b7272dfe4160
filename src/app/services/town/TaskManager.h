#pragma once

#include <functional>
#include <vector>

#include "app/model/town/TaskListData.h"

namespace game {

/// Takes tasks on from townsfolk and hands them in (`ixo.tasks`).
class TaskManager {
public:
    using Done = std::function<void(int64_t guid)>;
    /// Both call back when the server has agreed, and do nothing for a task that isn't there.
    void accept(int64_t guid, Done done = {});
    void submit(int64_t guid, Done done = {});

    /// What an NPC offers, and what is ready to be handed in to it, wherever it stands.
    std::vector<TaskRecord> getAcceptTasks(int64_t npc) const;
    std::vector<TaskRecord> getCompleteTasks(int64_t npc) const;
    /// Whether somebody offers a task in any campsite of this one's area.
    bool hasAcceptTask(int64_t campsite) const;
};

}  // namespace game
