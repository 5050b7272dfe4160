/*
 * Fills a view with one task: title, description, targets and rewards. showTask passes each part
 * to its own helper, and the holders for the description, the targets and the amounts are emptied
 * before they are filled, so the same view can be filled again for another task. The target cells
 * carry the way onwards: their buttons set where a battle leads back to, then open the detail
 * screen or follow the target's own way.
 */
#include "app/module/town/task/TaskPane.h"

#include "app/Registry.h"
#include "app/config/goods/ItemIds.h"
#include "app/extension/Ex.h"
#include "app/extension/ui/RichLabelText.h"
#include "app/manager/GameManager.h"
#include "app/manager/ModuleUtils.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/LeaderData.h"
#include "app/module/common/controls/Labels.h"
#include "app/module/common/goods/RewardGrid.h"
#include "app/module/town/task/Options.h"

namespace game::task {

using namespace engine;
using namespace common;

namespace {

constexpr int MOST_TARGETS = 4;
constexpr double TARGET_STEP = 160, AMOUNT_STEP = 210, LONG_NAME_FONT = 15;
constexpr Size AMOUNT_BOX{200, 45};

// Tries 24, 22, 20, 18 and 16 in turn and stops at the first size whose wrapped text is no higher
// than the holder. The height is known once the label exists, so each try replaces the last one.
// Text too long even for 16 stays at 16.
void showDescription(Node& holder, const std::string& text) {
    constexpr double FONT_SIZE = 24, SMALLEST = 16;
    for (double size = FONT_SIZE; size >= SMALLEST; size -= 2) {
        holder.removeChildren();
        const auto words = ex::richLabel(op().str(text)
                                             .fontSize(size)
                                             .size(holder.width(), 0)
                                             .anchor(LEFT_TOP)
                                             .y(holder.height())
                                             .to(holder));
        words->setTextAlign(CENTER_TOP);
        if (words->getTextHeight() <= holder.height()) return;
    }
}

/// The growth screens clear the way back from a battle as they close, so it is set at each start.
void leadBackToTasks() { ixo.module->setBattleReturn({BattleReturn::TASK}); }

void addTarget(Node& row, const TargetClass& target) {
    // Cells stand by their index, which starts at 1: target 3 gets x = (3 - 1) * 160 = 320.
    const auto cell = ex::view(op().file("View/TaskUI2/item/target.csb")
                                   .name("target_" + std::to_string(target.targetIndex))
                                   .x((target.targetIndex - 1) * TARGET_STEP)
                                   .to(row));
    fitInto(cell->get("icon"), target.makeIcon());
    Label& name =
        write<Label>(*cell, "name", target.name.empty() ? target.getTypeName() : target.name);
    // The height can be measured only now that the text is in the label.
    if (name.textSize().height > name.height()) name.setFontSize(LONG_NAME_FONT);
    write(*cell, "num", target.num).setVisible(!target.done);
    cell->get("done").setVisible(target.done);
    cell->get("btn1").setVisible(target.showGo());
    // Takes just the two keys, because the detail screen looks the task up again by them.
    cell->click("btn_icon", [guid = target.taskGuid, index = target.targetIndex] {
        leadBackToTasks();
        ixo.game->openUI(TASK_TARGET_DETAIL, {.taskGuid = guid, .targetIndex = index});
    });
    // Holds a copy of the target, since the one passed in is a local of showTargets and is gone by
    // the time of the click.
    cell->click("btn1", [target] {
        leadBackToTasks();
        target.go();
    });
}

void showTargets(Node& row, const FullTask& task) {
    row.removeChildren();
    // The highest index found, not a count. With targets 1 and 3 the row is three steps or 480
    // wide, gap included, so a parent of 640 puts it at x = 80.
    int last = 0;
    for (int index = 1; index <= MOST_TARGETS; ++index)
        if (const auto target = TargetClass::of(task, index)) {
            addTarget(row, *target);
            last = index;
        }
    row.setX((row.parent()->width() - last * TARGET_STEP) / 2);
}

void showAmounts(Node& row, const std::vector<ItemCount>& amounts) {
    constexpr double ROOM = 640;
    row.removeChildren();
    const double width = AMOUNT_STEP * double(amounts.size());
    // Four amounts need 840, so the row shrinks to 640 / 840, about 0.76; up to three fit
    // unscaled.
    row.setScale(width > ROOM ? ROOM / width : 1);
    // Centres the amounts on the row's origin: two of them are 420 wide and stand at -105 and 105.
    double x = (AMOUNT_STEP - width) / 2;
    for (const ItemCount& amount : amounts) {
        ex::sprite(op().img("View/TaskUI2/task_img_bg10.png").size(AMOUNT_BOX).x(x).to(row));
        ex::richLabel(
            op().icon_width(32)
                .icon_gap(5)
                .fontSize(28)
                .str("[ii=" + std::to_string(amount.id) + "]+" + std::to_string(amount.count))
                .anchor(CENTER)
                .x(x)
                .to(row));
        x += AMOUNT_STEP;
    }
}

void showTaskRewards(View& view, const std::vector<ItemCount>& rewards) {
    std::vector<ItemCount> amounts, items;
    for (const ItemCount& reward : rewards) {
        // This reward is counted per level of the leader: a count of 50 at level 10 is shown as
        // 500 of ITEM_COIN_ID. It must be turned into that id here, as the amounts are drawn from
        // their id and count alone.
        if (reward.id == ITEM_COIN_ID_PERCENT)
            amounts.push_back({ITEM_COIN_ID, reward.count * ixo.user->leader.level});
        else if (reward.id == ITEM_COIN_ID || reward.id == PET_EXP_ID || reward.id == ITEM_EXP_ID)
            amounts.push_back(reward);
        else
            items.push_back(reward);
    }
    rewardsIn(view.get("node_items"), iconsOf(items), {.scale = 0.8, .gap = 28});
    showAmounts(view.get("itemOthers"), amounts);
}

}  // namespace

void showTask(View& view, const FullTask& task) {
    constexpr double TITLE_ROOM = 600;
    write(view, "title", task.detail.name, TITLE_ROOM);
    showDescription(view.get("desc"), task.detail.desc);
    view.get("task_target").setVisible(!task.record.is_completed);
    showTargets(view.get("node_target"), task);
    showTaskRewards(view, task.detail.rewards);
}

}  // namespace game::task
