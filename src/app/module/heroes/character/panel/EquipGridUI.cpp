#include "app/module/heroes/character/panel/EquipGridUI.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/FunctionIds.h"
#include "app/config/table/Tables.h"
#include "app/module/common/figures/GAFSprite.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/heroes/character/panel/HeroView.h"
#include "app/services/ModuleUtils.h"
#include "app/services/PointUtils.h"
#include "app/services/ReminderChecker.h"
#include "engine/ui/Bar.h"

namespace game::character {

using namespace engine;
using namespace common;

namespace {

constexpr int FIRST_SHINING = 5, BEST = 7;
constexpr const char* SHINES[] = {"164001_2", "164001_1", "164001_3"};
constexpr const char* TIERS[] = {"star", "moon", "sun"};
constexpr int STEPS = 10;  ///< of a tier, beside its empty beginning

}  // namespace

EquipGridUI::EquipGridUI(Seat pos, std::function<void()> chosen)
    : View("View/Common/EquipGrid.csb"), pos_(pos) {
    setAnchor(CENTER);
    get<Sprite>("i_bg").setPicture("View/Common/other/common_item_icon_bg_" +
                                   std::to_string(int(pos)) + ".png");
    click("p_click", [chosen = std::move(chosen)] {
        ixo.module->checkOpenWithHandler(MODULE_ID::equip_intensify, chosen);
    });
}

void EquipGridUI::updateUI(const HeroView& hero) {
    const std::optional<EquipRecord>& equip = hero.record.equip_list[pos_];
    const EquipRow* row = equip ? ixo.data->find<EquipRow>(equip->id) : nullptr;
    showFrame(row ? row->Quality : 0);
    get("i_img").setVisible(row);
    if (row) get<Sprite>("i_img").setPicture(itemPicture(row->ID));
    get("t_lvl").setVisible(equip.has_value());
    get("n_1").setVisible(equip.has_value());
    if (equip) {
        get<Label>("t_lvl").setText(ixo.text("common.short_level", equip->level));
        showStars(equip->star);
    }
    get("p_click").setEnabled(hero.ismine());
    showBadges(hero);
}

void EquipGridUI::showFrame(int quality) {
    get("i_bg").setVisible(quality <= 0);
    get("i_grid").setVisible(quality > 0);
    if (quality > 0) get<Sprite>("i_grid").setPicture(gradeFrame(quality > BEST ? 1 : quality));
    get("n_eff").removeChildren();
    if (quality < FIRST_SHINING || quality > BEST) return;
    playIn(get("n_eff"), "View/Common", SHINES[quality - FIRST_SHINING], {.blend = true});
}

void EquipGridUI::showStars(int star) {
    const int tier = std::clamp(star / (STEPS + 1), 0, int(std::size(TIERS)) - 1);
    const std::string picture = std::string("View/EquipUI/equip_pcs_") + TIERS[tier];
    get<Sprite>("n_1.bg").setPicture(picture + "_bg.png");
    ex::set(get<Bar>("bar"),
            op().img(picture + ".png").percent(100.0 * (star - tier * (STEPS + 1)) / STEPS));
}

void EquipGridUI::showBadges(const HeroView& hero) {
    if (!hero.ismine()) return PointUtils::update2(get("p_click"), {});
    const BadgeSet badges = checker::checkEquip(hero.record, pos_);
    const bool unarmedNovice = pos_ == Seat::WEAPON && hero.job() == Job::GENERAL;
    const bool plus = !hero.record.equip_list[pos_] && !badges && !unarmedNovice;
    PointUtils::update2(get("p_click"), badges, plus);
}

}  // namespace game::character
