/*
 * Shows the world mines in fixed slots and sends the player into an attack on one of them.
 * showMines fills the slots from the war model and remembers the rule and attack texts it drew
 * with, and tick redraws once those texts differ. An attack gets showMines as its callback, so the
 * slots can be drawn again from the model.
 */
#include "app/module/influence/mines/InfWorldMineController.h"

#include "app/Registry.h"
#include "app/module/influence/Options.h"
#include "app/module/influence/attacks/Attacks.h"
#include "engine/ui/Button.h"

namespace game::influence {

using namespace engine;

namespace {

constexpr size_t SLOTS = 3;

// Joins the two texts into one key, so a change in either the rule or the attacks left triggers a
// redraw.
std::string today() { return ruleOfTheDayText() + attacksText(); }

}  // namespace

void InfWorldMineController::viewDidLoad() {
    WarPopup::viewDidLoad();
    view().click("btn_help", [] { openRules(InfRules::WORLD_MINES); });
}

void InfWorldMineController::init() {
    war().updateMineData(InfluenceData::WORLD_MINES);
    showMines();
}

void InfWorldMineController::tick() {
    if (shownDay_ != today()) showMines();
}

void InfWorldMineController::showMines() {
    std::vector<MineSpot> spots;
    for (size_t i = 0; i < SLOTS; ++i) {
        Node& slot = view().get("mine_" + std::to_string(i + 1));
        // With fewer mines than slots the spare slots are hidden and skipped, so the index never
        // runs past the list.
        slot.setVisible(i < war().world_mine_list.size());
        if (!slot.visible()) continue;
        spots.push_back({&slot, war().world_mine_list[i]});
        showMine(slot, spots.back().mine);
    }
    showKeepers(*this, spots, 0.8);
    write(view(), "lab_today", ruleOfTheDayText(), 560);
    write(view(), "lab_attacks", attacksText());
    shownDay_ = today();
}

void InfWorldMineController::showMine(Node& slot, const WarMine& mine) {
    // A down of 100 counts as no loss at all. An up of 120 gives the output +20 and wins over
    // down, while up 0 with down 30 gives -30.
    const int down = mine.down == 100 ? 0 : mine.down;
    write(slot, "lab_mine", ixo.string(guardStageOf(*ixo.data, mine.id)->Stage_Name), 240);
    write(slot, "lab_output", perHour(hourlyOutput(mine, mine.up ? mine.up - 100 : -down)));
    slot.get("up").setVisible(mine.up);
    slot.get("down").setVisible(down);
    write(slot, "lab_up", std::to_string(mine.up) + "%");
    write(slot, "lab_down", std::to_string(down) + "%");
    showEmblem(slot.get("emblem"), mine.held() ? mine.index : 0);
    slot.get("guarded").setVisible(!mine.held());

    Button& button = slot.get<Button>("btn_attack");
    button.setPicture(attackIsForSale() ? "View/Common/btn/common_btn_1.png"
                                        : "View/Common/btn/common_btn_12.png");
    button.setTitle(ixo.text(attackIsForSale() ? "influence.buy_button" : "common.fight_button"));
    // The mine is captured by value, because the click comes long after this reference has ended.
    view().clicks().setClick(button, [this, mine] { attack(mine); });
}

void InfWorldMineController::attack(const WarMine& mine) {
    attackMine(*this, ARENA_STAGE,
               {.mine_type = MineType::WORLD,
                .username = mine.username,
                .mine_id = mine.id,
                .root = INF_WORLD_MINE.name},
               !mine.held(), [this] { showMines(); });
}

}  // namespace game::influence
