/*
 * Keeps a tally of skill uses per unit: starting lists the skills with a count each, a use raises
 * the matching count, and the summary adds the units' current life.
 */
#include "app/combat/simulation/SkillLog.h"

#include "app/combat/units/Unit.h"

namespace game::combat {

void SkillLog::start(int64_t stage, std::span<Unit* const> units) {
    // Starting again drops all earlier counts.
    uses_ = {.stage_id = stage};
    for (const Unit* unit : units) {
        SkillUses::Role role{unit->g_guid(), unit->id()};
        if (unit->type() == UnitType::LEADER)
            for (const Skill* skill : unit->skill_list.list)
                role.skill_list.push_back({skill->id()});
        if (unit->comboSkill()) role.skill_list.push_back({unit->comboSkill()});
        uses_->role_list.push_back(std::move(role));
    }
}

void SkillLog::do_skill(const Unit& unit, const Skill& skill) {
    if (!uses_) return;
    // A use by a unit or of a skill that isn't listed changes nothing.
    for (SkillUses::Role& role : uses_->role_list)
        for (SkillUses::Count& count : role.skill_list)
            if (role.guid == unit.g_guid() && count.id == skill.id()) ++count.num;
}

std::optional<SkillUses> SkillLog::summary(const Fight& fight) const {
    // Works on a copy, so the tally itself stays as it is and can go on counting.
    std::optional<SkillUses> uses = uses_;
    if (uses)
        for (SkillUses::Role& role : uses->role_list)
            role.cur_hp = fight.get_role_by_guid(role.guid)->HP();
    return uses;
}

}  // namespace game::combat
