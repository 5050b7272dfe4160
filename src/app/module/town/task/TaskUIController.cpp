/*
 * Lists the player's tasks in folding groups, shows the selected one and hands it in. loadData
 * copies the tasks into tasks_, refresh turns them into rows and fills the pane, and the selection
 * is kept as a guid, so it outlives a reload. Handing in sends a request; its reply removes the
 * record at once, but busy_ holds back reloads, clicks and closing until the box has opened.
 * boxOpened ends that state and brings the list up to date.
 */
#include "app/module/town/task/TaskUIController.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/story/GuideIds.h"
#include "app/events/TownEvents.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/manager/IxoAudio.h"
#include "app/manager/ModuleUtils.h"
#include "app/manager/requests/Request.h"
#include "app/model/UserInfoCache.h"
#include "app/module/common/controls/Labels.h"
#include "app/module/town/task/TaskPane.h"
#include "app/services/PointUtils.h"
#include "app/services/town/MainService.h"
#include "engine/anim/FlipBook.h"
#include "proto/task.pb.h"

namespace game::task {

using namespace engine;
using namespace common;

namespace {

// The sequences of the box, and the events of the second.
constexpr const char *WAITING = "1", *OPENING = "2", *LID_IS_UP = "2", *OPENED = "4";

/// The daily tasks first, by their ids; the others by their groups, as they came.
std::pair<int, int64_t> placeOf(const FullTask& task) {
    // The first number orders the groups, the second the tasks within one. Tasks of a group other
    // than DAY all get 0 as the second and so compare equal; their order holds only because
    // loadData sorts stably.
    const TaskRecord& record = task.record;
    return record.type == TaskType::DAY ? std::pair(0, record.id)
                                        : std::pair(int(record.type), int64_t(0));
}

bool hasDot(const FullTask& task) { return ixo.user->tasks.checkInRedPointList(task.record); }

}  // namespace

void TaskUIController::viewDidLoad() {
    list_ = &listIn<Row>(view().get("task_list"),
                         {.layout = "View/TaskUI2/item/item.csb", .gap = 4, .empty = {}});
    list_->fill = [this](View& cell, const Row& row, int) {
        // A head has guid 0, which taskOf answers with null, so the one lookup also decides which
        // half of the cell is shown.
        const FullTask* task = taskOf(row.guid);
        cell.get("head").setVisible(!task);
        cell.get("task").setVisible(task);
        task ? fillTask(cell, *task) : fillHead(cell, row.type);
    };
    list_->tapped = [this](const Row& row, int) { onItemClicked(row); };
    view().click("task_done", [this] { onSubmit(); });
}

void TaskUIController::init() {
    // If the screen is started again while a box is opening, its gains are still waiting. They are
    // shown before busy_ and the rest are reset.
    showGains();
    busy_ = false;
    closedNode_.clear();
    loadData();
    selectFirst();
    // The guide needs its task selected, so this comes after selectFirst and overrides it. Without
    // that task in the list, the first one stays selected.
    if (ixo.game->takeGuideTag() == std::to_string(FIRST_MAIN_TASK))
        for (const FullTask& task : tasks_)
            if (task.record.id == FIRST_MAIN_TASK) selected_ = task.record.guid;
    refresh();
    // Must follow refresh, which builds the rows searched here. Scrolling to one row before the
    // selected task keeps a head above it in sight: the first task is row 1, so the list goes to
    // row 0.
    const auto row = std::ranges::find(list_->items(), selected_, &Row::guid);
    list_->scrollTo(std::max(0, int(row - list_->items().begin()) - 1));
}

void TaskUIController::onEnter() {
    ixo.module->setBattleReturn({BattleReturn::TASK});
    for (const auto& event : {TASK_ADD_NEW, TASK_ADD_ACCEPT, TASK_CHANGED, TASK_COMPLETE})
        ixo.evt->regist(this, event, [this] { onTasksChanged(); });
}

void TaskUIController::onExit() {
    unshownGains_.reset();
    ixo.point->updateTaskFlag();
    ixo.module->setBattleReturn({});
}

void TaskUIController::onBtnCloseClick() {
    if (!busy_) SubController::onBtnCloseClick();
}

Controller::GuideButton TaskUIController::getGuideButton(std::string_view name) {
    if (name == "submit") return {&view(), &view().get("task_done")};
    return SubController::getGuideButton(name);
}

// ---- the list ----------------------------------------------------------------------------------

void TaskUIController::loadData() {
    // Pointers from taskOf point into this vector and don't outlast a reload.
    tasks_.clear();
    for (const TaskRecord& task : ixo.user->tasks.tasks.tasks)
        if (task.type != TaskType::JOB) tasks_.emplace_back(task);
    std::ranges::stable_sort(tasks_, {}, placeOf);
}

const FullTask* TaskUIController::taskOf(int64_t guid) const {
    // Guid 0 stands for a head or for no selection and never matches a task.
    for (const FullTask& task : tasks_)
        if (guid && task.record.guid == guid) return &task;
    return nullptr;
}

void TaskUIController::selectFirst() {
    selected_ = tasks_.empty() ? 0 : tasks_.front().record.guid;
}

void TaskUIController::onTasksChanged() {
    // The record is already removed while the box opens, and a refresh would take the box off the
    // screen. boxOpened reloads later, so nothing is lost.
    if (busy_) return;
    loadData();
    // With nothing selected the first task is taken, but a selected task that has gone leaves the
    // selection empty, and the pane asks the player to choose.
    if (!selected_) selectFirst();
    if (!taskOf(selected_)) selected_ = 0;
    refresh();
}

void TaskUIController::refresh() {
    std::vector<Row> rows;
    for (const FullTask& task : tasks_) {
        const TaskType type = task.record.type;
        // A head is added wherever the type changes, which gives one head to a group only because
        // tasks_ is sorted by group. A folded group keeps its head and drops its tasks, so it can
        // be unfolded again.
        if (rows.empty() || rows.back().type != type) rows.push_back({type});
        if (!closedNode_.contains(type)) rows.push_back({type, task.record.guid});
    }
    list_->update(std::move(rows));

    // Looked up in tasks_ and not in the rows, so the pane stays filled when the group of the
    // selected task is folded.
    const FullTask* task = taskOf(selected_);
    view().get("task_selected_empty").setVisible(!task);
    view().get("task_selected").setVisible(task);
    write(view(), "empty_words", ixo.text(tasks_.empty() ? "task.none" : "task.choose"));
    if (!task) return;
    showTask(view(), *task);
    showHandIn(task->record);
}

void TaskUIController::fillHead(View& cell, TaskType type) const {
    cell.get<Sprite>("icon").setPicture("View/TaskUI2/type/" + std::to_string(int(type)) + ".png");
    write(cell, "group", ixo.text("task.group_" + std::to_string(int(type))), 118);
    cell.get("arrow").setRotation(closedNode_.contains(type) ? 180 : 0);
    cell.get("dot").setVisible(std::ranges::any_of(
        tasks_, [type](const FullTask& task) { return task.record.type == type && hasDot(task); }));
}

void TaskUIController::fillTask(View& cell, const FullTask& task) const {
    const TaskRecord& record = task.record;
    const double room = record.is_completed ? 154 : 184;
    cell.get("selected").setVisible(record.guid == selected_);
    write(cell, "name", task.detail.name, room);
    write(cell, "power", ixo.text("task.suggested_power") + std::to_string(task.detail.power),
          room);
    cell.get("dot").setVisible(hasDot(task));
    cell.get("done").setVisible(record.is_completed);
}

void TaskUIController::onItemClicked(const Row& row) {
    if (busy_ || (row.guid && row.guid == selected_)) return;
    if (row.guid)
        selected_ = row.guid;
    else if (!closedNode_.erase(row.type))
        closedNode_.insert(row.type);
    refresh();
}

// ---- handing in --------------------------------------------------------------------------------

void TaskUIController::showHandIn(const TaskRecord& task) {
    Node& holder = view().get("node_eff");
    // Clears the effect of the task shown before, also when the new one isn't completed.
    holder.removeChildren();
    view().get("task_done").setVisible(task.is_completed);
    if (!task.is_completed) return;
    write(view(), "done_words", ixo.text(task.submit_npc ? "task.report" : "task.open_box"));
    // A task handed in to a character has no box; onSubmit leads the player there instead.
    if (task.submit_npc)
        return void(ex::effect(op().file("Task/5050102.gaf").loop(true).to(holder)));

    const auto box = ex::effect(op().file("Task/5050101.gaf").name("box").to(holder));
    const auto glow = ex::effect(op().file("Task/5050101_Add.gaf").name("glow").to(holder));
    for (const auto& part : {box, glow}) part->playSequence(WAITING, true);
    // The gains appear as the lid goes up, and the screen is released at the end of the opening.
    // Only the box is listened to; the glow just plays along.
    box->onEvent([this](const std::string& event) {
        if (event == LID_IS_UP) showGains();
        if (event == OPENED) boxOpened();
    });
}

void TaskUIController::onSubmit() {
    const FullTask* selected = taskOf(selected_);
    if (!selected || busy_) return;
    // A copy, because the reply comes later, when tasks_ may have been reloaded and the pointer
    // gone.
    const TaskRecord task = selected->record;
    if (task.submit_npc) {
        popSelf(false);
        return ixo.ms->taskToNpc(task.submit_npc);
    }
    pb::TaskSubmitReq req;
    req.set_task_id(task.id);
    req.set_task_ins_id(task.guid);
    sendRequest(
        "task.submit", req, {.sync = {.ignore_phypower = true}},
        [self = shared(this), task](const pb::TaskSubmitResp&, const ResourceSummary& gains) {
            ixo.user->tasks.remove(task.guid);
            ixo.point->updateTaskFlag();
            // Comes before the event on purpose: openBox sets busy_, and with it onTasksChanged
            // ignores the TASK_COMPLETE posted next. The other way round, that event would refresh
            // the pane and remove the box before it opens.
            self->openBox(gains);
            ixo.evt->post(TASK_COMPLETE, {task});
        });
}

void TaskUIController::openBox(const ResourceSummary& gains) {
    constexpr double LONGEST = 4;  // for a box that doesn't tell of its end
    unshownGains_ = gains;
    // Off the scene there is no box to watch, so the gains are shown at once and busy_ stays
    // false.
    if (!inScene()) return showGains();
    busy_ = true;
    Node& holder = view().get("node_eff");
    for (const char* name : {"box", "glow"})
        if (FlipBook* part = holder.find<FlipBook>(name)) part->playSequence(OPENING);
    // Drops what is still timed on the holder, so an earlier timer can't end this opening too
    // soon.
    holder.stopActions();
    holder.after(LONGEST, [this] { boxOpened(); });
}

void TaskUIController::showGains() {
    // Taking the gains out makes this harmless to repeat. The lid's event, the end of the box and
    // init all call it, and the gains are shown once.
    const auto gains = std::exchange(unshownGains_, {});
    if (!gains) return;
    showRewards(*gains);
    ixo.audio->playCommon(sound::TASK_DONE);
}

void TaskUIController::boxOpened() {
    // Both the box's last event and the timer lead here; the first one clears busy_ and the other
    // returns.
    if (!std::exchange(busy_, false)) return;
    showGains();
    view().get("node_eff").removeChildren();
    loadData();
    // The task just handed in is no longer among the records, so the selection moves to the first
    // one left.
    selectFirst();
    refresh();
}

}  // namespace game::task
