/*
 * Shows a festival's tasks, each with a claim button, and keeps them in step with the progress in
 * the user cache. listTasks turns the configured rows into tasks and merges the cached eden
 * progress into them; it runs on entering, on UPDATE_REWARD_TASK and after a claim. The reply to a
 * claim is written into the cache first and the list is then rebuilt from it, so these two steps
 * can't change places.
 */
#include "app/Registry.h"
#include "app/config/activity/ActivityKinds.h"
#include "app/events/ActivityEvents.h"
#include "app/events/EventManager.h"
#include "app/manager/requests/Request.h"
#include "app/model/UserInfoCache.h"
#include "app/module/activity/ActivityTab.h"
#include "app/module/activity/TaskRow.h"
#include "app/module/common/lists/CellList.h"
#include "proto/activity_claims.pb.h"

namespace game::activity {

namespace {

/// The tasks of a festival, those that can be claimed first.
class TaskRewardController : public ActivityTab {
public:
    explicit TaskRewardController(const TabOptions& options)
        : ActivityTab("View/ActivityUI/ActivityTaskRewardUI.csb", options),
          list_(common::listIn<Task>(get("n_tv"),
                                     {.layout = "View/ActivityUI/ActivityCarnivalCell.csb"})) {
        list_.fill = [this](View& row, const Task& task, int) {
            fillTaskRow(row, task, task.claim);
            showClaim(row.get<engine::Button>("b_get"), task.claim);
            // Type and index are copied into the handler, since task is only a reference passed
            // for this call.
            row.click("b_get",
                      [this, type = task.type, index = task.index] { claim(type, index); });
        };
    }

    void onEnter() override {
        countDownToEnd("t_time", "common.ends_in");
        listTasks();
        ixo.evt->regist(this, UPDATE_REWARD_TASK, [this] {
            listTasks();
            showPoints();
        });
    }

private:
    void listTasks() {
        std::vector<Task> tasks;
        for (const pb::ActivityCell& row : conf().goal_actvys_conf().gai_desc())
            tasks.push_back(taskOf(row));
        list_.show(withProgress(std::move(tasks), ixo.user->activity.state().eden()));
    }

    void claim(int64_t type, int64_t index) {
        pb::ActvyEdenRewardReq req;
        req.set_type(type);
        req.set_idx(index);
        sendRequest("activity.taskReward", req, {.rewards = true},
                    [self = engine::shared(this), type, index](const pb::ActvyEdenRewardResp&) {
                        ActivityListData& record = ixo.user->activity;
                        // mutable_eden() would create an empty message if there were none, and
                        // has_eden() would then report progress that never arrived. Without a
                        // record, the list is simply rebuilt from what is there.
                        if (record.state().has_eden())
                            completeTask(*record.info->mutable_eden(), type, index);
                        self->listTasks();
                        self->removePoint();
                    });
    }

    common::CellList<Task>& list_;
};

const TabKind taskReward{activity_kind::TASKS, tab<TaskRewardController>};

}  // namespace

}  // namespace game::activity
