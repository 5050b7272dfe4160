#pragma once

#include <optional>
#include <set>
#include <vector>

#include "app/manager/SubController.h"
#include "app/model/ResourceSync.h"
#include "app/module/common/lists/CellList.h"
#include "app/module/town/task/TargetClass.h"

namespace game::task {

/// The player's tasks in groups that fold, and beside them the selected one, to follow or hand in.
class TaskUIController : public SubController {
public:
    TaskUIController() : SubController({.title = "View/Common/txt/common_txt_navi_task.png"}) {}

    GuideButton getGuideButton(std::string_view name) override;

private:
    /// The head of a group, or one of its tasks.
    struct Row {
        TaskType type;
        int64_t guid = 0;  ///< 0 for the head
    };

    void viewDidLoad() override;
    void init() override;
    void onEnter() override;
    void onExit() override;
    void onLoginSuccess() override { onTasksChanged(); }
    void onBtnCloseClick() override;

    void loadData();
    const FullTask* taskOf(int64_t guid) const;
    void selectFirst();
    void onTasksChanged();
    void refresh();
    void fillHead(View& cell, TaskType type) const;
    void fillTask(View& cell, const FullTask& task) const;
    void onItemClicked(const Row& row);

    void showHandIn(const TaskRecord& task);
    void onSubmit();
    void openBox(const ResourceSummary& gains);
    void showGains();
    void boxOpened();

    common::CellList<Row>* list_ = nullptr;
    std::vector<FullTask> tasks_;  ///< in the order of the list
    std::set<TaskType> closedNode_;
    int64_t selected_ = 0;
    /// While the box opens. The records are up to date by then; only the screen waits.
    bool busy_ = false;
    std::optional<ResourceSummary> unshownGains_;
};

}  // namespace game::task
