/*
 * Shows the name, description, picture and rewards of one ruin, with a list of its opening
 * conditions ticked or not. viewDidLoad sets up the list and how a cell is filled; init then looks
 * up the ruin from the opener's arguments and hands the list its lines.
 */
#include "app/module/campaign/ruins/RuinGlanceUIController.h"

#include "app/Registry.h"
#include "app/config/campaign/Fortress_Yiji.h"
#include "app/extension/Ex.h"
#include "app/extension/ui/RichLabelText.h"
#include "app/module/campaign/Options.h"
#include "app/module/common/goods/RewardGrid.h"
#include "app/services/town/AchievementManager.h"

namespace game::campaign {

using namespace engine;

namespace {

void showCondition(View& cell, const OpenConditions::Line& line, int /*index*/) {
    cell.get("tick").setVisible(line.met);
    cell.get("unmet").setVisible(!line.met);
    // The label is added as a child, so a cell that is filled again would show the old note under
    // the new one without this.
    Node& note = cell.get("note");
    note.removeChildren();
    ex::richLabel(
        op().str(ixo.string(line.note)).fontSize(19).size(290, 0).anchor(LEFT_CENTER).to(note));
}

}  // namespace

void RuinGlanceUIController::viewDidLoad() {
    for (const char* button : {"btn_close", "btn_close_x"})
        view().click(button, [this] { popSelf(false); });
    conditions_ = &common::listIn<OpenConditions::Line>(
        view().get("conditions"), {.layout = "View/Pve/RuinConditionCell.csb"});
    conditions_->fill = showCondition;
}

void RuinGlanceUIController::init() {
    const auto* ruin = ixo.data->find<Fortress_YijiRow>(arguments(PVE_RUIN_GLANCE).ruin);
    // An unknown ruin closes the dialog on the next frame, not from within init, and nothing below
    // may run without a row.
    if (!ruin) return nextFrame("close", [this] { close(); });
    view().get<Label>("panel.lab_name").setText(ixo.string(ruin->NAME));
    view().get<Label>("panel.lab_des").setText(ixo.string(ruin->Describe));
    view()
        .get<Sprite>("img_ruin")
        .setPicture("View/Pve/ruin_" + std::to_string(ruin->Type) + ".png");
    common::rewardsIn(view().get("rewards"), iconsOf(ruin->PHASE_REWARD.reward),
                      {.scale = 0.76, .gap = 6});
    conditions_->show(achi::getAchiState(ruin->Open_Condition).lines);
}

}  // namespace game::campaign
