/*
 * Shows one target of a task and a list of ways to work on it. The screen keeps no copy of the
 * target: refresh reads the task's guid and the target's index from the screen's arguments, looks
 * both up in the user's tasks and rebuilds words, icon and list from them. A target becomes list
 * entries through entriesOf, and fillEntry draws each one and ties its button to the entry's
 * callback. viewDidLoad has to come before the first refresh, because it makes the list that
 * refresh updates.
 */
#include "app/module/town/task/TaskTargetDetailUIController.h"

#include "app/Registry.h"
#include "app/config/campaign/CampaignRules.h"
#include "app/config/campaign/Stage.h"
#include "app/config/table/Tables.h"
#include "app/events/EventManager.h"
#include "app/events/TownEvents.h"
#include "app/manager/GameManager.h"
#include "app/model/UserInfoCache.h"
#include "app/module/campaign/Options.h"
#include "app/module/common/controls/Labels.h"
#include "app/module/common/goods/ItemSources.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/town/task/Options.h"
#include "app/module/town/task/TargetClass.h"

namespace game::task {

using namespace engine;
using namespace common;

namespace {

/// What sweeps of its stages show the progress of.
std::optional<campaign::SweepAim> aimOf(const TargetClass& shown) {
    // An item is followed by its id and the number wanted, whatever task asks for it. A monster
    // target is followed by the task and index it belongs to. Other types give no aim, and the
    // stage then opens without one.
    const TaskTarget& target = shown.target;
    if (target.type == "item") return campaign::SweepAim{.item = {target.id, target.num}};
    if (target.type != "monster") return {};
    return campaign::SweepAim{
        .taskId = shown.taskId, .taskGuid = shown.taskGuid, .taskTargetIndex = shown.targetIndex};
}

std::vector<GoEntry> stageEntries(const TargetClass& target) {
    std::vector<GoEntry> entries;
    for (const int64_t id : target.getFromStage()) {
        const auto* stage = ixo.data->find<StageRow>(id);
        const auto place = placeOfStage(*ixo.data, id);
        // A stage without a row in the table or without a place in the campaign is left out of the
        // list.
        if (!stage || !place) continue;
        const ItemSource source = stageSource(*stage);
        entries.push_back({ixo.text("task.before_chapter") + std::to_string(place->chapter) +
                               ixo.text("task.after_chapter"),
                           source.description, source.available,
                           [id, opened = source.available, aim = aimOf(target)] {
                               // Whether the stage is open was settled when the entry was built. A
                               // locked one still answers the click, with a tip; refresh builds
                               // the entries anew.
                               if (!opened)
                                   return ixo.game->showTip(ixo.text("common.not_open_yet"));
                               ixo.game->openUI(campaign::PVE_LEVEL, {.stage = id, .task = aim});
                           }});
    }
    return entries;
}

// A target that lies in stages gets an entry for each stage that can be placed, and its other way
// isn't asked for. The rest get one entry or, without a way, an empty list, for which the list was
// given its own words.
std::vector<GoEntry> entriesOf(const TargetClass& target) {
    if (target.liesInStages()) return stageEntries(target);
    if (!target.hasWay()) return {};
    // The callback keeps its own copy, since the target it came from is a local of refresh.
    return {{.name = target.wayName(), .cb = [target] { target.go(); }}};
}

void fillEntry(View& cell, const GoEntry& entry, int) {
    constexpr double NAME_ROOM = 330, BELOW_HINT = 30;
    write(cell, "type", entry.hint);
    // Without a hint above it, the name moves to the middle of the cell. Both cases set the
    // height, so a cell filled before with another entry comes out right.
    write(cell, "name", entry.name, NAME_ROOM)
        .setY(entry.hint.empty() ? cell.height() / 2 : BELOW_HINT);
    cell.get("txt_goto").setVisible(entry.opened);
    cell.get("txt_lock").setVisible(!entry.opened);
    cell.click("btn", entry.cb);
}

}  // namespace

void TaskTargetDetailUIController::viewDidLoad() {
    view().click("btn_close", [this] { popSelf(); });
    ways_ = &listIn<GoEntry>(view().get("list_goto"), {.layout = "View/TaskUI2/item/GotoItem.csb",
                                                       .empty = ixo.text("task.no_way")});
    ways_->fill = fillEntry;
}

void TaskTargetDetailUIController::init() {
    refresh();
    // Done here and not in refresh, which also runs on task changes while the player may be
    // reading further down.
    ways_->scrollTo(0);
}

void TaskTargetDetailUIController::onEnter() {
    ixo.evt->regist(this, TASK_CHANGED, [this] { refresh(); });
    ixo.evt->regist(this, TASK_COMPLETE, [this] { close(); });
}

void TaskTargetDetailUIController::refresh() {
    const TargetDetailOptions& options = arguments(TASK_TARGET_DETAIL);
    const TaskRecord* task = ixo.user->tasks.tasks.get(options.taskGuid);
    const auto target = task ? TargetClass::of(FullTask(*task), options.targetIndex) : std::nullopt;
    // refresh may be running inside init or an event handler, so the closing waits for the next
    // frame. Nothing below may run without a target.
    if (!target) return nextFrame("close", [this] { close(); });

    write(view(), "txt_title", target->getTitle(), 290);
    write(view(), "txt_type", target->getTypeName(), 190);
    write(view(), "txt_desc", target->getDesc());
    write(view(), "icon_name", target->name);
    write(view(), "icon_num",
          target->num.empty() ? "" : ixo.text("task.progress_is") + target->num);
    // makeIcon gives a new node at each call; without this the icons would pile up with each
    // refresh.
    view().get("node_icon").removeChildren();
    fitInto(view().get("node_icon"), target->makeIcon());
    view().get("done").setVisible(target->done);
    ways_->update(entriesOf(*target));
}

}  // namespace game::task
