/*
 * Runs a list of skills that can be raised by a tap or a hold, while subclasses name the skills,
 * fill the cells and send the request. Each cell is drawn from a quote for one level, and each
 * press makes a fresh quote for the levels it wants. The reply then updates the hero's strip,
 * redraws the cells and only after that lets the subclass add its effects.
 */
#include "app/module/heroes/character/foster/skill/SkillList.h"

#include "app/manager/GameManager.h"
#include "app/manager/IxoAudio.h"
#include "app/model/PlayerRules.h"
#include "app/model/heroes/GrowthPlans.h"
#include "app/module/common/Options.h"
#include "app/module/common/goods/Price.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/heroes/character/foster/FosterHelpers.h"
#include "app/module/heroes/character/panel/BaseInfoUI.h"
#include "app/services/heroes/SkillManager.h"

namespace game::character {

using namespace engine;
using namespace common;

// An upper bound: raise() asks only for as many levels as the plan grants.
constexpr int LEVELS_PER_HOLD = 10;

SkillList::SkillList(const std::string& layout, const std::string& cellLayout, Controller& host)
    : GrowthPanel(layout, host),
      list_(&listIn<int64_t>(
          get("n_tab"),
          {.layout = cellLayout, .columns = 2, .empty = ixo.text("foster.no_skills")})) {
    get("n_base").add(make<FosterBaseUI>());
    list_->fill = [this](View& cell, int64_t skill, int index) {
        const SkillQuote next = quote(skill, 1);
        SkillIcon& icon = skillIconIn(cell.get("n_icon"), {.data = {.id = skill, .rid = hero().id},
                                                           .enableTipOnScreen = true});
        icon.setGray(next.locked);
        icon.setLock(next.locked);
        cell.get("n_effect").removeChildren();
        cell.get("p_cost").setVisible(!next.locked && next.plan.stop != SkillPlan::TOP);
        fillCell(cell, skill, next);
        // The first call of a press, number 0, buys one level; the later ones of a hold try for
        // ten. The result tells holdToGrow() whether to go on.
        const auto step = [this, index](int number) {
            return raise(index, number == 0 ? 1 : LEVELS_PER_HOLD);
        };
        holdToGrow(cell, "btn_lvl", step);
    };
}

void SkillList::fill() {
    // The same hero keeps the list and only has it updated; another one has it shown anew.
    // hidden() sets listed_ to 0, so coming back counts as another hero.
    const bool same = std::exchange(listed_, rid()) == rid();
    same ? list_->update(skills()) : list_->show(skills());
    // The texts of gained ability are cleared here and not in the filling of a cell, so the redraw
    // after a raise doesn't wipe them. Skills without a cell in sight are passed over.
    for (int index = 0; index < std::ssize(list_->items()); ++index)
        if (View* cell = cellAt(index)) cell->get("n_ablity").removeChildren();
    showHero();
}

void SkillList::showHero() { childOf<FosterBaseUI>(get("n_base"))->updateUI(rid()); }

SkillQuote SkillList::quote(int64_t skill, int levels) const {
    return quoteSkill(*ixo.data, hero(), getBaseData(LEADER)->level, skill, levels, held);
}

bool SkillList::raise(int index, int levels) {
    const int64_t skill = list_->items().at(size_t(index));
    const SkillPlan plan = quote(skill, levels).plan;
    if (plan.stop == SkillPlan::COINS) ixo.game->openUI(DIAMOND_AFFIRM);
    if (plan.stop == SkillPlan::CHARACTER)
        ixo.game->showTip(ixo.text("foster.skill_cannot_outgrow"));
    if (plan.stop == SkillPlan::TOP) ixo.game->showTip(ixo.text("foster.highest_level"));
    if (plan.stop == SkillPlan::MATERIAL) ixo.game->showTip(ixo.text("common.too_few_materials"));
    // Levels and the reason for a stop are handled apart: a plan with 3 levels and a stop at COINS
    // opens the window and still asks for the 3.
    if (plan.levels > 0 && !busy())
        ask(skill, plan.levels, whenAnswered([this, index, skill] {
                showHero();
                // The redraw has to come before raised(), because filling a cell empties its
                // n_effect and would remove an effect just started. The cell is looked up
                // afterwards and may be out of sight.
                list_->redraw();
                View* cell = cellAt(index);
                raised(cell);
                if (cell) ixo.game->showStr(&cell->get("n_ablity"), {}, skill::getSkillAdd(skill));
                ixo.audio->playCommon(sound::SKILL_LEVEL);
            }));
    // While busy() nothing is sent, yet this stays true, so a hold lasts through the wait for a
    // reply.
    return plan.levels > 0;
}

}  // namespace game::character
