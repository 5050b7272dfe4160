/*
 * Lists the stages of one chapter with their progress and, for a stage that is done, the items of
 * its Show_Drop and the player's place in the queue for one of them. Opening the screen empties
 * the list and fetches the booty; the reply rebuilds the rows, while later events just redraw
 * them. The icons and the queue line of a row both read selected_, so a press on an icon changes
 * that map and then redraws.
 */
#include "app/module/guild/campaign/PveNoticeUIController.h"

#include "app/Registry.h"
#include "app/config/table/Tables.h"
#include "app/events/EventManager.h"
#include "app/events/GuildEvents.h"
#include "app/extension/Ex.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/guild/GuildHelpers.h"
#include "app/module/guild/Options.h"
#include "app/module/guild/booty/BootyRequests.h"
#include "app/module/guild/campaign/Campaign.h"

namespace game::guild {

using namespace engine;

namespace {

constexpr size_t SLOTS = 6;
constexpr double SLOT_WIDTH = 65, PANEL_MARGIN = 10;

}  // namespace

void PveNoticeUIController::viewDidLoad() {
    list_ = &common::listIn<const Stage_ghRow*>(
        view().get("list"), {.layout = "View/Guild/PveNoticeCell.csb", .gap = 3, .empty = {}});
    list_->fill = [this](View& cell, const Stage_ghRow* stage, int) { fill(cell, *stage); };
    view().click("btn_close", [this] { popSelf(); });
    // Fetches again at the sharing hours, so that a screen left open past one of them gets the new
    // queues.
    for (const int hour : SHARING_HOURS) scheduleTask(hour, [this] { fetchBooty(); });
}

void PveNoticeUIController::init() {
    list_->show({});
    fetchBooty();
}

void PveNoticeUIController::onEnter() {
    for (const Event<>& event : {GUILD_BOOTY_CELL_CHANGED, GUILD_INBATTLE_CHANGED})
        ixo.evt->regist(this, event, [this] { list_->redraw(); });
}

void PveNoticeUIController::fetchBooty() {
    records().fetchBootyData(weakly(this, [this](const GuildBooty&) { refresh(); }), true);
}

void PveNoticeUIController::refresh() {
    std::vector<const Stage_ghRow*> stages;
    // An unknown chapter leaves the list empty, and an unknown stage id is skipped, so fill() can
    // rely on a stage that exists.
    if (const auto* chapter = ixo.data->find<Fortress_ghRow>(arguments(GUILD_PVE_NOTICE).fortress))
        for (const int64_t id : chapter->STAGE_LIST)
            if (const auto* stage = ixo.data->find<Stage_ghRow>(id)) stages.push_back(stage);
    // With no entry left, operator[] gives 0 for a stage, so its first item is the picked one
    // again.
    selected_.clear();
    list_->update(std::move(stages));
}

void PveNoticeUIController::fill(View& cell, const Stage_ghRow& stage) {
    const double percent = getStageProcess(campaign(), stage.Stage_ID);
    write(cell, "name", ixo.string(stage.Stage_Name), 190);
    write(cell, "progress", exactPercent(percent));

    // A stage at 100 percent with 8 drops shows 6 of them; one at 99.9 shows none.
    const size_t items = percent >= 100 ? std::min(stage.Show_Drop.size(), SLOTS) : 0;
    for (size_t index = 0; index < SLOTS; ++index) {
        Node& slot = cell.get(formatText("icon_{1}", index + 1));
        slot.setVisible(index < items);
        if (index < items) showItem(slot, stage, index);
    }
    Node& panel = cell.get("panel");
    // Three items make the panel 10 + 3 * 65 = 205 wide.
    ex::set(panel, op().size(PANEL_MARGIN + SLOT_WIDTH * double(items), panel.height()));
    for (const char* control : {"panel", "ranktitle", "rank", "btn"})
        cell.get(control).setVisible(items > 0);
    cell.get("standing").setVisible(items == 0);
    // Has to come before the lookup below, as Show_Drop may be empty here.
    if (items == 0) return;

    const int64_t item = stage.Show_Drop[selected_[stage.Stage_ID]].id;
    const int place = records().getBootyQueue(item).position;
    // Position 0 stands for not being in the queue. The width is what remains between the panel's
    // right edge and the label, so the panel must have its new size by now.
    write(cell, "rank", place ? std::to_string(place) : ixo.text("guild.not_in_queue"),
          cell.get("rank").position().x - panel.boundingBox().right() - PANEL_MARGIN);
    showApplication(cell.get<Button>("btn"), item, "common.ask_button");
    cell.click("btn", [this, item] { toggleApplication(*this, item); });
}

void PveNoticeUIController::showItem(Node& slot, const Stage_ghRow& stage, size_t index) {
    const int64_t item = stage.Show_Drop[index].id;
    common::ItemIcon& icon = common::itemIconIn(slot, {.data = iconOf(item)});
    icon.select(index == selected_[stage.Stage_ID]);
    icon.onPress([&icon] { icon.showTip(); },
                 [this, &icon, index, id = stage.Stage_ID] {
                     icon.hideTip();
                     selected_[id] = index;
                     // The redraw fills this icon's own cell again, so it waits until the icon's
                     // handler has returned.
                     nextFrame("redraw", [this] { list_->redraw(); });
                 });
    slot.get("applied").setVisible(records().isApplying(item));
}

}  // namespace game::guild
