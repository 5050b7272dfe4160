#pragma once

#include <optional>
#include <string>
#include <vector>

#include "app/model/town/TaskListData.h"
#include "engine/scene/Node.h"

namespace game::task {

/// A task of the player with all that there is to read about it.
struct FullTask {
    explicit FullTask(const TaskRecord& record);

    TaskRecord record;
    TaskRecord::Detail detail;
};

struct TargetKind;

/// One target of a task as the task screens show it, and the way to where it is worked on.
class TargetClass {
public:
    /// Nothing unless the task has that target, from 1, and a record of its progress.
    static std::optional<TargetClass> of(const FullTask& task, int targetIndex);

    int64_t taskId = 0, taskGuid = 0;
    int targetIndex = 0;
    TaskTarget target;
    std::string name;  ///< the title line
    std::string num;   ///< "(2/5)"; empty for a kind without a count
    bool done = false;

    bool showGo() const { return !done; }
    std::string getTypeName() const;
    const std::string& getTitle() const { return title_; }
    std::string getDesc() const;
    const std::vector<int64_t>& getFromStage() const { return from_.stage; }
    /// A new one at each call, around its position.
    engine::NodePtr makeIcon() const;

    /// It is worked on in stages of the campaign, which its detail screen lists.
    bool liesInStages() const;
    /// What the detail screen calls the way of any other kind; empty when there is none.
    std::string wayName() const;
    bool hasWay() const;
    /// Takes the player there.
    void go() const;

private:
    const TargetKind* kind_ = nullptr;
    std::string title_;
    TaskNote from_;
};

}  // namespace game::task
