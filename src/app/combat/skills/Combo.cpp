/*
 * Fights a whole combo out in one call instead of over time. Payment, hits and buffs first gather
 * in a private list; from it the hits and buffs are copied into one Combo action for the screen,
 * and a second list is built in the order that the record wants. Actions of other kinds than hits,
 * buffs and SP changes don't get into the result.
 */
#include "app/combat/skills/Combo.h"

#include "app/combat/simulation/FightState.h"
#include "app/combat/units/Unit.h"

namespace game::combat {

namespace {

/// Marks the buffs that the combo uses up on a target, and counts them.
int useMarks(const Skill& skill, Unit& target, act::Combo& combo) {
    int used = 0;
    for (const BuffMeta& consumer : skill.buff_list)
        if (Buff* mark = target.buffs.check_hittag(consumer)) {
            mark->remove_by_combo = true;
            combo.remove_buff.push_back({target.g_guid(), {mark->guid}});
            ++used;
        }
    return used;
}

void strike(Skill& skill, act::Combo& combo, Actions actions) {
    // Starts from 0 so that need_kill below asks about this combo's kills and not about an earlier
    // one's.
    skill.kill_num = 0;
    for (Unit* target : get_tag(skill)) {
        // The marks are counted before the hit, because their number picks its damage factor and
        // is added to its hit type.
        const ComboHit context{combo.combo_num, useMarks(skill, *target, combo)};
        hit(skill, rollSureTarget(skill, *target), actions, context, true);
    }
    // Follow skills come after all the main hits, and their empty context means that neither the
    // chain nor the marks raise their damage.
    for (const auto& follow : skill.follow_skill) {
        if (follow->need_kill && skill.kill_num == 0) continue;
        for (Unit* target : get_tag(*follow))
            hit(*follow, rollSureTarget(*follow, *target), actions, {}, true);
    }
}

template <class Kind>
std::vector<act::Combo::Entry<Kind>> entriesOf(const std::vector<Action>& actions) {
    std::vector<act::Combo::Entry<Kind>> entries;
    for (const Action& action : actions)
        if (const Kind* kind = std::get_if<Kind>(&action.kind))
            entries.push_back({action.guid, *kind});
    return entries;
}

}  // namespace

std::vector<Action> calc_combo(Unit& unit) {
    Skill* skill = unit.skill_list.combo;
    if (!skill || unit.anti_skill()) return {};
    FightState& shared = unit.shared;

    skill->startCooldown();
    std::vector<Action> collected;
    if (!unit.paySP(skill->conf.Skill_Cost.sp, Actions(collected))) return {};
    shared.log.do_skill(unit, *skill);

    act::Combo combo{skill->id(), shared.chainOf(unit).count()};
    // It has no length: should a broken row leave it behind, the unit's next step ends it.
    unit.attack = Attack{.skill = skill, .att_cd = {0}};
    strike(*skill, combo, Actions(collected));
    unit.attack.reset();
    combo.hit_list = entriesOf<act::Hit>(collected);
    combo.buff_list = entriesOf<act::AddBuff>(collected);
    shared.fight.screen().doCombo(unit, combo);

    std::vector<Action> ordered;
    const Actions actions(ordered);
    // Hits aren't added by themselves, as the combo carries them in hit_list.
    for (const auto& [guid, buff] : combo.buff_list) actions.add(guid, buff);
    actions.add(unit.g_guid(), combo);
    for (const auto& [guid, sp] : entriesOf<act::SpUpdate>(collected)) actions.add(guid, sp);
    return ordered;
}

}  // namespace game::combat
