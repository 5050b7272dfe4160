/*
 * Draws one equipment seat from a HeroView: the empty slot or a framed item, its level and stars,
 * and the badges on top. updateUI sets each part again for every hero, so one cell can pass from
 * an own hero to somebody else's. Taps and badges are for the player's own heroes only.
 */
#include "app/module/heroes/character/panel/EquipGridUI.h"

#include "app/Registry.h"
#include "app/config/FunctionIds.h"
#include "app/config/table/Tables.h"
#include "app/manager/ModuleUtils.h"
#include "app/module/common/figures/GAFSprite.h"
#include "app/module/common/icons/EquipLook.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/heroes/character/panel/HeroView.h"
#include "app/services/PointUtils.h"
#include "app/services/ReminderChecker.h"
#include "engine/ui/Bar.h"

namespace game::character {

using namespace engine;
using namespace common;

EquipGridUI::EquipGridUI(Seat pos, std::function<void()> chosen)
    : View("View/Common/EquipGrid.csb"), pos_(pos) {
    setAnchor(CENTER);
    get<Sprite>("i_bg").setPicture(emptySlot(int(pos)));
    // The module is checked at each tap and not when the cell is built, so equipment that opens
    // later needs no new cell.
    click("p_click", [chosen = std::move(chosen)] {
        ixo.module->checkOpenWithHandler(MODULE_ID::equip_intensify, chosen);
    });
}

void EquipGridUI::updateUI(const HeroView& hero) {
    const std::optional<EquipRecord>& equip = hero.record.equip_list[pos_];
    // An item whose id has no row is drawn like an empty slot, yet its level and stars still
    // appear, as these come from the record.
    const EquipRow* row = equip ? ixo.data->find<EquipRow>(equip->id) : nullptr;
    showFrame(row ? row->Quality : 0);
    get("i_img").setVisible(row);
    if (row) get<Sprite>("i_img").setPicture(itemPicture(row->ID));
    get("t_lvl").setVisible(equip.has_value());
    get("n_1").setVisible(equip.has_value());
    if (equip) {
        get<Label>("t_lvl").setText(ixo.text("character.equipment_level", equip->level));
        showEquipStars(get<Bar>("bar"), get<Sprite>("n_1.bg"), equip->star);
    }
    get("p_click").setEnabled(hero.ismine());
    showBadges(hero);
}

void EquipGridUI::showFrame(int quality) {
    constexpr int BEST = 7;
    get("i_bg").setVisible(quality <= 0);
    get("i_grid").setVisible(quality > 0);
    if (quality > 0) get<Sprite>("i_grid").setPicture(gradeFrame(quality > BEST ? 1 : quality));
    get("n_eff").removeChildren();
    // The holder was emptied just before, so repeated updates don't pile up effects.
    if (const char* const shine = shineOf(quality))
        playIn(get("n_eff"), "View/Common", shine, {.blend = true});
}

void EquipGridUI::showBadges(const HeroView& hero) {
    // An empty set is passed on, rather than nothing done, because the cell may have shown an own
    // hero before.
    if (!hero.ismine()) return PointUtils::update2(get("p_click"), {});
    const BadgeSet badges = checker::checkEquip(hero.record, pos_);
    const bool unarmedNovice = pos_ == Seat::WEAPON && hero.job() == Job::GENERAL;
    // The plus marks an empty seat that has no badge. The weapon seat of a hero whose job is
    // GENERAL goes without it.
    const bool plus = !hero.record.equip_list[pos_] && !badges && !unarmedNovice;
    PointUtils::update2(get("p_click"), badges, plus);
}

}  // namespace game::character
