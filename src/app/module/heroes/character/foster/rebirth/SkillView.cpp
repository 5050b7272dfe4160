/*
 * Supplies SkillList with the skills of a rebirth and writes their names, levels and prices, while
 * the base class makes the quotes and handles the buttons.
 */
#include "app/module/heroes/character/foster/rebirth/SkillView.h"

#include "app/config/goods/ItemIds.h"
#include "app/model/heroes/GrowthPlans.h"
#include "app/module/common/goods/Price.h"
#include "app/module/heroes/character/foster/FosterHelpers.h"
#include "app/services/heroes/SkillManager.h"

namespace game::character {

std::vector<int64_t> SkillView::skills() const { return skill::getReincarnatSkillList(rid()); }

void SkillView::fillCell(View& cell, int64_t skill, const SkillQuote& quote) {
    constexpr common::PriceLook LOOK{.fontSize = 18, .compact = true};
    write(cell, "t_title",
          ixo.text("foster.skill_with_level", quote.level, skill::getSkillCName(skill)), 245);
    cell.get("n_max").setVisible(quote.plan.stop == SkillPlan::TOP);
    common::priceIn(cell.get("t_coins"), {ITEM_COIN_ID, quote.plan.coins}, LOOK);
    // Both amounts are for a single level, since SkillList fills its cells from a quote for one; a
    // hold may spend more at once.
    common::priceIn(cell.get("t_material"), {quote.material, quote.plan.material}, LOOK);
}

}  // namespace game::character
