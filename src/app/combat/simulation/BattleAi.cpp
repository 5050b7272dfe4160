/*
 * Collects the units that could act in this step and lets the shared dice pick among them. For
 * heroes, a combo that can be paid goes before any leader's skill; monsters have combos only.
 * Nothing is cast here, the caller gets the decision or an empty result.
 */
#include "app/combat/simulation/BattleAi.h"

#include "app/combat/units/Unit.h"

namespace game::combat {

namespace {

bool canPayCombo(const Unit& unit) {
    const Skill* combo = unit.skill_list.combo;
    // SP equal to the cost is enough.
    return combo && unit.HP() > 0 && combo->conf.Skill_Cost.sp <= unit.SP().cur;
}

}  // namespace

BattleAi::BattleAi(FightState& shared) : shared_(shared) { combos_.reserve(2 * SLOTS); }

bool BattleAi::mayAct(const Unit& unit) const {
    return !unit.anti_skill() && !unit.in_qte() && !shared_.manualSkills.holds(unit);
}

std::optional<BattleAi::Decision> BattleAi::update_ai_player(std::span<const int> only) {
    combos_.clear();
    skills_.clear();
    for (const std::vector<Unit*>& side : shared_.snap_list)
        for (Unit* unit : side) {
            if (!isCharacter(unit->type()) || !mayAct(*unit)) continue;
            if (!only.empty() && std::ranges::count(only, unit->g_guid()) == 0) continue;
            if (canPayCombo(*unit)) combos_.push_back(unit);
            // While the battle is held, its casters still pass mayAct and may combo, but no
            // further skill is chosen.
            if (unit->type() == UnitType::LEADER && !shared_.manualSkills.isBattleHeld())
                skills_.add(*unit);
        }

    if (!combos_.empty()) return Decision{shared_.dice.pick(combos_)};
    if (const auto skill = skills_.choose(shared_.dice))
        return Decision{skill->leader, skill->request};
    return {};
}

std::optional<BattleAi::Decision> BattleAi::update_ai_monster() {
    combos_.clear();
    // Only the second side is searched, which is the round's wave.
    for (Unit* unit : shared_.snap_list[1])
        if (!isCharacter(unit->type()) && canPayCombo(*unit) && mayAct(*unit))
            combos_.push_back(unit);
    if (combos_.empty()) return {};
    return Decision{shared_.dice.pick(combos_)};
}

}  // namespace game::combat
