/*
 * Fills SkillList with a hero's ordinary skills, including the words for locked ones and the marks
 * of the destiny skill. It also connects the list to the guide, which hears of a raise before the
 * request and again after the reply.
 */
#include "app/module/heroes/character/foster/skill/SkillUIController.h"

#include "app/config/goods/ItemIds.h"
#include "app/events/EventManager.h"
#include "app/events/HeroesEvents.h"
#include "app/model/PlayerRules.h"
#include "app/model/heroes/GrowthPlans.h"
#include "app/module/common/goods/Price.h"
#include "app/module/heroes/character/foster/FosterHelpers.h"
#include "app/services/heroes/SkillManager.h"

namespace game::character {

std::vector<int64_t> SkillUIController::skills() const { return skill::getSkillList(rid()); }

void SkillUIController::fillCell(View& cell, int64_t skill, const SkillQuote& quote) {
    write(cell, "t_name", skill::getSkillCName(skill), 240);
    write(cell, "t_lvl", ixo.text("foster.skill_level", quote.level));
    // The text is written for open skills too and merely hidden.
    write(cell, "t_lock", lockText(skill), 245).setVisible(quote.locked);
    cell.get("i_max").setVisible(quote.plan.stop == SkillPlan::TOP);
    common::priceIn(cell.get("t_cost"), {ITEM_COIN_ID, quote.plan.coins},
                    {.fontSize = 20, .compact = true});
    for (const char* mark : {"i_destiny_bg", "i_destiny_grid"})
        cell.get(mark).setVisible(skill == hero().destiny);
}

std::string SkillUIController::lockText(int64_t skill) const {
    // One column holds two scales: up to SKILL_STAR_LEVELS it counts stars, above that the excess
    // is a level. SKILL_STAR_LEVELS + 30 thus reads as level 30, while SKILL_STAR_LEVELS itself is
    // still stars.
    const int opensAt = getSkillCfg(*ixo.data, skill).Skill_Star;
    const bool leader = isLeader(rid());
    if (opensAt > SKILL_STAR_LEVELS)
        return ixo.text(
            leader ? "foster.leader_skill_opens_at_level" : "foster.companion_skill_opens_at_level",
            opensAt - SKILL_STAR_LEVELS);
    return ixo.text(
        leader ? "foster.leader_skill_opens_at_stars" : "foster.companion_skill_opens_at_stars",
        opensAt);
}

// Where no combo is found, the destiny skill goes out under its own id.
void SkillUIController::ask(int64_t skill, int levels, Answered done) {
    // The skill that a destiny weapon lends has the level of the combo that it replaces.
    if (skill == hero().destiny) skill = skill::getNormalComboID(rid()).value_or(skill);
    host().guide().callGuideCallback();
    askSkill(rid(), skill, levels, std::move(done));
}

// The guide and the hero list are told even when the skill's cell is out of sight; only the effect
// needs the cell.
void SkillUIController::raised(View* cell) {
    host().guide().setGuideStatus(GuideStatus::ROLE_SKILL_UP);
    ixo.evt->post(CHANGE_FOSTER_LISTCELL);
    if (cell) playEffects(cell->get("n_effect"), {"View/Skill/5050001.gaf"});
}

Controller::GuideButton SkillUIController::getGuideButton(std::string_view name) {
    // The guide's name counts from 1, the list from 0. Without a first cell the answer is an empty
    // button, as for an unknown name.
    View* first = name == "skill_pos_1" ? cellAt(0) : nullptr;
    if (!first) return {};
    return {first, &first->get("btn_lvl")};
}

}  // namespace game::character
