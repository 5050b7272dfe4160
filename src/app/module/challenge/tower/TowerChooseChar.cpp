/*
 * Lists the fighters that the caller has passed in, and reports which of them was tapped. The kind
 * of buff decides the title and whether the cells show HP or SP. The list isn't filtered here, so
 * the caller must pass only those whom the buff can help. The answer is a place in that list,
 * counted from 1, and closing the dialog with its button reports nothing.
 */
#include "app/module/challenge/tower/TowerChooseChar.h"

#include "app/Registry.h"
#include "app/module/challenge/tower/Options.h"
#include "app/module/challenge/tower/TowerIcon.h"
#include "app/module/common/controls/Labels.h"
#include "app/module/common/icons/Icons.h"
#include "engine/ui/Bar.h"

namespace game::tower {

using namespace engine;
using enum TowerBuffKind;

void TowerItem::syncData(const TowerFighter& fighter, TowerBuffKind type) {
    common::CharIcon& head = common::charIconIn(get("icon"), {.data = {.id = fighter.C_ID}});
    // A fallen fighter is gray and marked as dead, which is how the cells look when the buff is
    // BUFF_RELIVE.
    head.setGray(fighter.left_hp <= 0);
    head.setIsDead(fighter.left_hp <= 0);
    get("hp").setVisible(type != BUFF_SP);
    // Both bars are filled, though only one is visible, so a cell that is used again for another
    // kind holds no old values.
    get<Bar>("hp").setPercent(percentOf(fighter.left_hp, fighter.max_hp));
    get("sp").setVisible(type == BUFF_SP);
    get<Bar>("sp").setPercent(percentOf(fighter.left_sp, fighter.max_sp));
    common::write(*this, "name", ixo.string(fighter.NAME_ID), get("hp").width());
    get("in_team").setVisible(fighter.inTeam);
}

void TowerChooseChar::viewDidLoad() {
    view().click("btn_close", [this] { popSelf(false); });
    list_ = &common::listIn<TowerFighter, TowerItem>(
        view().get("list"), {.columns = 2, .empty = ixo.text("tower.nobody_needs_it")});
    list_->fill = [this](TowerItem& item, const TowerFighter& fighter, int) {
        item.syncData(fighter, arguments(TOWER_CHOOSE_CHAR).type);
    };
    list_->tapped = [this](const TowerFighter&, int index) {
        // The callback is copied before the dialog is popped, so that calling it doesn't depend on
        // the arguments afterwards.
        const auto chooseBuff = arguments(TOWER_CHOOSE_CHAR).chooseBuff;
        // The first cell has index 0 and is reported as place 1. If popSelf() returns false,
        // nothing is chosen.
        if (popSelf(false) && chooseBuff) chooseBuff(index + 1);
    };
}

void TowerChooseChar::init() {
    const ChooseCharOptions& asked = arguments(TOWER_CHOOSE_CHAR);
    const TextName title = asked.type == BUFF_RELIVE ? "tower.choose_who_gets_up"
                           : asked.type == BUFF_SP   ? "tower.choose_whose_sp"
                                                     : "tower.choose_whose_wounds";
    view().get<Label>("lab_title").setText(ixo.text(title));
    // The order must stay that of the caller, who finds the fighter again by his place.
    list_->show(asked.chars);
}

}  // namespace game::tower
