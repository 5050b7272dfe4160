/*
 * Builds one page of the player's mine, with a cell for each stage it is given. Stage ids are
 * compared with the next stage to fight: lower ones are cleared, higher ones are grayed. A tap
 * leads to enterStage, which checks order and stamina before starting the fight.
 */
#include "app/module/influence/mines/InfMinePage.h"

#include "app/Registry.h"
#include "app/config/goods/ItemIds.h"
#include "app/manager/GameManager.h"
#include "app/module/common/goods/Price.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/influence/InfluenceHelpers.h"
#include "app/module/influence/Options.h"
#include "app/module/influence/attacks/Attacks.h"
#include "app/module/town/main/Options.h"
#include "engine/draw/Sprite.h"

namespace game::influence {

using namespace engine;

namespace {

// Production is per output, so it is multiplied to give the hourly figure used for both the label
// and the fight's reward.
int offProduction(const Stage_InfluenceRow& stage) { return stage.Production * OUTPUTS_PER_HOUR; }

void enterStage(const Stage_InfluenceRow& stage) {
    // Read afresh at the tap instead of taken from the page, whose look dates from when it was
    // built.
    const int64_t next = war().getStageID().next;
    if (stage.Stage_ID != next)
        return ixo.game->showTip(ixo.text(stage.Stage_ID > next
                                              ? "influence.mine_stage_before_first"
                                              : "influence.stage_is_yours"));
    // Stamina equal to the price is enough. With less, the user is asked to buy some and no fight
    // starts.
    if (stage.Stamina > common::held(ITEM_PHYPOWER_ID))
        return ixo.game->confirm(ixo.text("common.ask_buy_stamina"),
                                 [] { ixo.game->openUI(town::MAIN_BUY_POWER); });
    startFight(stage.Stage_ID, {.mine_type = MineType::OWN,
                                .mine_id = stage.Stage_ID,
                                .root = INF_MY_MINE.name,
                                .reward_type = PRODUCTION,
                                .reward_num = offProduction(stage)});
}

void addFlame(Node& holder) {
    for (const char* name : {"huojian_add", "huojian"}) common::playIn(holder, "View/Pve", name);
}

}  // namespace

// The layout's holders are Node_1, Node_2 and so on, filled in the order of the span, so it must
// not have more stages than the layout has holders.
InfMinePage::InfMinePage(std::span<const Stage_InfluenceRow* const> stages, int64_t next)
    : View("View/Influence/InfMinePage.csb") {
    int place = 0;
    for (const Stage_InfluenceRow* stage : stages) {
        const auto cell = make<View>("View/Influence/myMineCell.csb");
        Sprite& button = cell->get<Sprite>("btn_stage");
        button.setPicture(picture("mine_" + std::to_string(stage->Stage_Icon)));
        // With next at 7, stage 6 is marked cleared, stage 7 gets the flame and stage 8 is grayed.
        common::setGrayed(button, stage->Stage_ID > next);
        write(*cell, "lab_name", ixo.string(stage->Stage_Name), 190);
        write(*cell, "lab_output",
              ixo.text("influence.plus_sign") + perHour(offProduction(*stage)));
        cell->get("cleared").setVisible(stage->Stage_ID < next);
        if (stage->Stage_ID == next) addFlame(cell->get("flame"));
        // Captures the pointer, not the row, so the configuration row must outlive the cell.
        cell->click("btn_stage", [stage] { enterStage(*stage); });
        get("Node_" + std::to_string(++place)).add(cell);
    }
}

}  // namespace game::influence
