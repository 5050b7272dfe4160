#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "app/config/town/Task.h"
#include "app/model/TimeData.h"

namespace game {

/// One thing that a task asks for, or how much of it is done.
struct TaskProgress : TaskTarget {
    int index = 0;  ///< from 1
    bool is_completed = false;
};

struct TaskRecord {
    /// What the server tells about a task of its own; other tasks have a row in Task.
    struct Detail {
        std::string name;
        std::string desc;
        int64_t limit_time = 0;  ///< unused
        int64_t power = 0;       ///< that the player should have
        std::string pic;         ///< unused
        std::vector<ItemCount> rewards;
        std::vector<TaskProgress> targets;
        std::map<int, TaskNote> target_froms;  ///< by the target's index
    };

    int64_t guid = 0;
    int64_t id = 0;  ///< a row of Task
    TaskType type = TaskType::MAIN;
    int64_t camp_id = 0;
    int64_t accept_npc = 0;
    int64_t submit_npc = 0;
    bool is_completed = false;
    ServerTime start_time;   ///< unused
    ServerTime finish_time;  ///< unused
    int reward_flag = 0;     ///< unused
    int read_flag = 0;       ///< unused
    std::vector<TaskProgress> targeting;
    std::optional<Detail> detail;
};

/// Tasks in the order in which they came. A key is the guid of a task or its id.
class TaskList {
public:
    std::vector<TaskRecord> tasks;

    TaskRecord* get(int64_t key);
    const TaskRecord* get(int64_t key) const;
    bool has(int64_t key) const { return get(key); }
    /// False when it is there already.
    bool add(TaskRecord task);
    bool remove(int64_t key);
    /// False when there is no such task to replace.
    bool sync(TaskRecord task);
};

/// The player's tasks, and those that townsfolk offer.
class TaskListData {
public:
    TaskList tasks;
    TaskList accepts;

    /// Both lists as the server has sent them.
    void assign(std::vector<TaskRecord> taken, std::vector<TaskRecord> offered) {
        tasks.tasks = std::move(taken);
        accepts.tasks = std::move(offered);
    }
    /// The player takes a task on, and is told so.
    void addNewTask(TaskRecord task);
    void addNewAcceptTask(TaskRecord task) { accepts.add(std::move(task)); }
    /// A task has changed; false when the player hasn't taken it on.
    bool sync(TaskRecord task);
    void remove(int64_t guid) { tasks.remove(guid); }

    bool isTaskCompleted(int64_t key) const;
    /// Whether a completed task waits that the task button should tell of.
    bool checkRedPoint() const;
    bool checkInRedPointList(const TaskRecord& task) const;
};

}  // namespace game
