/*
 * Shows the outcome of a sweep as a table: one row for each run, then the bonus, then an optional
 * row with the progress towards the task or item swept for. The table's callbacks read the
 * screen's arguments whenever they are called, so init only has to reload the list to show a new
 * result. It then scrolls the list by itself, with touch and the lower buttons held back until the
 * timer has run out.
 */
#include "app/module/campaign/stage/SweepUIController.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/Folders.h"
#include "app/config/activity/ActivityOffers.h"
#include "app/config/battle/Monster.h"
#include "app/config/table/Tables.h"
#include "app/config/text/FormatText.h"
#include "app/config/town/TaskTargets.h"
#include "app/extension/Ex.h"
#include "app/extension/ui/RichLabelText.h"
#include "app/model/UserInfoCache.h"
#include "app/model/activity/ActivityListData.h"
#include "app/module/common/goods/Price.h"
#include "app/module/common/goods/RewardGrid.h"
#include "engine/files/Files.h"

namespace game::campaign {

using namespace engine;

namespace {

constexpr double ROW = 225, LAST_RUN_ROW = 300, TASK_ROW = 135;
// Seconds: the wait before the scroll, and the scroll's length for each run.
constexpr double SCROLL_AFTER = 0.5, SCROLL_PER_RUN = 0.1;
constexpr int SLOTS = 5;

/// How far the player is with what he sweeps for.
struct Progress {
    std::string icon, words;
    int64_t have = 0, need = 0;
};

// Looks up the target in the task table for its kind and amount, and in the player's task record
// for the count so far. Gives nothing if the target is not a monster or the monster has no picture
// id.
std::optional<Progress> monsterProgress(const SweepAim& aim, const TaskRecord& task) {
    const TaskRow* row = ixo.data->find<TaskRow>(aim.taskId);
    const auto targets = row ? taskTargets(*row) : std::vector<TaskTarget>();
    // The target index counts from 1: with three targets, 3 becomes element 2, while 0 and 4 are
    // turned away. An unknown task leaves the list empty, so no index passes.
    if (aim.taskTargetIndex < 1 || aim.taskTargetIndex > std::ssize(targets)) return {};
    const size_t index = size_t(aim.taskTargetIndex - 1);
    const TaskTarget& target = targets[index];
    const MonsterRow* monster = ixo.data->find<MonsterRow>(target.id);
    if (target.type != "monster" || !monster || !monster->C_ID) return {};
    // The record may hold fewer entries than the table has targets; a missing one counts as none
    // slain.
    const int64_t slain = index < task.targeting.size() ? task.targeting[index].num : 0;
    // The count is capped at the need, so 12 slain of 10 reads 10/10.
    return Progress{HEAD_PATH + std::to_string(monster->C_ID) + ".png",
                    ixo.text("campaign.sweep_beat") + ixo.string(monster->NAME_ID) + " ",
                    std::min(slain, target.num), target.num};
}

// An item id of zero means that nothing is wanted. Unlike the monster count, the amount held is
// not capped, so 12/10 can appear.
std::optional<Progress> itemProgress(const ItemCount& wanted) {
    if (!wanted.id) return {};
    return Progress{common::itemPicture(wanted.id), "", common::held(wanted.id), wanted.count};
}

}  // namespace

void SweepUIController::viewDidLoad() {
    view().click("btn_close", [this] { popSelf(false); });
    view().click("btn_confirm", [this] { popSelf(false); });
    view().click("panel.btn_retry", [this] { popSelf(false, swept().onRetry); });
    // The row count is the runs, one for the bonus, and one more if there is an aim: ten runs with
    // a task make 12 rows.
    list_ = ex::table({.count = [this] { return runs() + 1 + swept().task.has_value(); },
                       .size =
                           [this](int index) {
                               return Size{0, heightAt(index)};
                           },
                       .make = [] { return make<View>("View/Pve/SweepReward.csb"); },
                       .fill = [this](View& row, int index) { fill(row, index); }},
                      op().to(view().get("content")));
}

// Reloads before the scroll is set up, so that it runs over the rows of this result.
void SweepUIController::init() {
    view().get<Label>("panel.btn_retry.txt").setText(swept().retryStr);
    view()
        .get("panel.img_double")
        .setVisible(ixo.user->activity.isDoubleReward(swept().isRuin ? Activity_DoubleRow::RUINS
                                                                     : Activity_DoubleRow::STAGES));
    list_->reloadData();
    setFinished(false);
    const double seconds = SCROLL_PER_RUN * runs();
    // Clears what an earlier opening may still have waiting on the list, or its timer could
    // release the buttons in the middle of this scroll.
    list_->stopActions();
    list_->after(SCROLL_AFTER, [this, seconds] {
        list_->table().scrollToPercent({0, 100}, seconds, "linear");
    });
    // Fires just as the scroll should end: ten runs scroll for 1 second after a wait of 0.5, so
    // the buttons return at 1.5.
    list_->after(SCROLL_AFTER + seconds, [this] { setFinished(true); });
}

// Touch goes with the buttons so that the player's finger doesn't work against the automatic
// scroll. btn_close is left alone and stays usable meanwhile.
void SweepUIController::setFinished(bool finished) {
    list_->table().setTouch(finished);
    view().get("btn_confirm").setVisible(finished);
    view().get("panel.btn_retry").setVisible(finished);
}

// With ten runs, rows 0 to 9 are runs, row 10 is the bonus and row 11 the aim.
SweepUIController::Row SweepUIController::rowAt(int index) const {
    return index < runs() ? Row::RUN : index == runs() ? Row::EXTRA : Row::TASK;
}

/// The last run keeps some distance from the bonus.
double SweepUIController::heightAt(int index) const {
    // With ten runs, row 9 is 300 high and the others 225, the aim's row 135. Without runs the
    // comparison is with -1 and no row gets the extra height.
    return rowAt(index) == Row::TASK ? TASK_ROW : index == runs() - 1 ? LAST_RUN_ROW : ROW;
}

// Sets the visibility of each part for every kind of row, so that a row can be filled again as
// another kind without leftovers.
void SweepUIController::fill(View& row, int index) const {
    const Row kind = rowAt(index);
    row.setSize({row.width(), heightAt(index)});
    // A single run stands at the row's foot: there its finds stay in view beside the bonus.
    const bool single = kind == Row::RUN && runs() == 1;
    // Lifts the content by what the row has beyond the usual height: 300 - 225 = 75 for the last
    // of several runs, 0 for a usual row, and -90 for the aim's row.
    row.content().setY(single ? 0 : heightAt(index) - ROW);
    row.get<Label>("lab_title")
        .setText(kind == Row::RUN ? ixo.text("campaign.sweep_round", index + 1)
                                  : ixo.text(kind == Row::EXTRA ? "campaign.sweep_bonus"
                                                                : "campaign.sweep_task"));
    row.get("content").setVisible(kind == Row::RUN);
    row.get("img_finish").setVisible(kind == Row::EXTRA);
    row.get("items").setVisible(kind != Row::TASK);
    row.get("task").setVisible(kind == Row::TASK);
    // rowAt gives TASK only past the bonus, and the table has such a row only if there is an aim,
    // so the dereference holds. The rest deals with runs and the bonus alone.
    if (kind == Row::TASK) return showAim(row.get("task"), *swept().task);

    const SweepRun& run = kind == Row::RUN ? swept().data[size_t(index)] : swept().extra;
    row.get<Label>("content.lab_exp").setText(std::to_string(swept().exp));
    row.get<Label>("content.lab_coin").setText(std::to_string(run.coin));
    row.get("items").setY(kind == Row::RUN ? 0 : 40);
    std::vector<IconData> items = iconsOf(run.items);
    // Brings the list to exactly five entries: three finds are followed by two blank ones, which
    // show as empty slots, and a longer list is cut.
    items.resize(SLOTS);
    common::fillRewardSlots(row, "item_", items,
                            {.showBgIfNoData = true, .enableTipOnScreen = true});
}

// Takes the monster count if the aim names a task and the task's record is at hand; otherwise
// falls back on the aim's item.
void SweepUIController::showAim(Node& task, const SweepAim& aim) const {
    const std::optional<Progress> progress =
        aim.taskId && swept().info ? monsterProgress(aim, *swept().info) : itemProgress(aim.item);
    Sprite& icon = task.get<Sprite>("icon");
    // The picture is set only if its file exists; otherwise the icon is hidden, and the count
    // still appears.
    icon.setVisible(progress && files::exists(progress->icon));
    if (icon.visible()) icon.setPicture(progress->icon);
    // The label is made anew on each fill, so the old one must go first, or texts would pile up.
    // This comes before the early return so that a row without progress ends up blank.
    task.get("txt").removeChildren();
    if (!progress) return;
    // The count is green once the need is met and red below it: 5 of 5 is green, 4 of 5 red.
    const char* const color = progress->have >= progress->need ? "[c=#00FF00]" : "[c=#FF0000]";
    ex::richLabel(op().str(progress->words + color + std::to_string(progress->have) + "[c=#]/" +
                           std::to_string(progress->need))
                      .name("progress")
                      .fontSize(24)
                      .outline({.size = 2, .color = {58, 47, 82}})
                      .anchor(LEFT_CENTER)
                      .to(task.get("txt")));
}

}  // namespace game::campaign
