/*
 * Shows one mine in the field with its keepers and lets the user attack it. init picks the mine by
 * the index in the options and copies it to mine_, from which tick redraws output and time left,
 * and attack builds the fight.
 */
#include "app/module/influence/mines/InfFieldMineController.h"

#include "app/Registry.h"
#include "app/module/influence/Options.h"
#include "app/module/influence/attacks/Attacks.h"
#include "app/utils/AmountsAndTimes.h"

namespace game::influence {

void InfFieldMineController::viewDidLoad() {
    WarPopup::viewDidLoad();
    view().click("btn_help", [] { openRules(InfRules::FIELD_MINES); });
    view().click("btn_attack", [this] { attack(); });
}

void InfFieldMineController::init() {
    const int index = arguments(INF_FIELD_MINE).index;
    // The index counts from 1. One outside the list closes the window, but on the next frame,
    // after init has returned.
    if (index < 1 || index > std::ssize(war().field_mine_list))
        return nextFrame("close", [this] { close(); });
    // A copy, so the window stays with the same mine even if the war's list changes while it is
    // open.
    mine_ = war().field_mine_list[size_t(index) - 1];
    war().updateMineData(InfluenceData::FIELD_MINES);

    write(view(), "lab_title", ixo.string(guardStageOf(*ixo.data, mine_.id)->Stage_Name), 310);
    showEmblem(view().get("emblem"), mine_.held() ? mine_.index : 0);
    showKeepers(*this, {{&view(), mine_}}, 0.85);
    tick();
}

void InfFieldMineController::tick() {
    // An id of 0 means that init found no mine, and then there is no guard stage or end time to
    // show.
    if (mine_.id == 0) return;
    write(view(), "lab_output", perHour(hourlyOutput(mine_)));
    write(view(), "lab_today", ruleOfTheDayText());
    write(view(), "lab_left",
          toCountTime(double(mine_.end_time - ixo.time->nowtime())) +
              ixo.text("influence.mine_runs_out_ending"));
    showAttacks();
}

void InfFieldMineController::showAttacks() {
    write(view(), "btn_attack",
          ixo.text(attackIsForSale() ? "influence.buy_button" : "common.fight_button"));
    write(view(), "lab_attacks", attacksText());
}

void InfFieldMineController::attack() {
    if (mine_.id == 0) return;
    // The stage fought is the guard stage that belongs to the mine's id. The options go along as
    // well, with this window's name as root, and the callback redraws the attack counter.
    attackMine(*this, guardStageOf(*ixo.data, mine_.id)->Stage_ID,
               {.mine_type = MineType::FIELD,
                .username = mine_.username,
                .pos = mine_.pos,
                .root = INF_FIELD_MINE.name,
                .option = arguments(INF_FIELD_MINE)},
               true, [this] { showAttacks(); });
}

}  // namespace game::influence
