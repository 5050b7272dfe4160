/*
 * Finds skills and talents by id, and keeps the combo skill in step with the weapon worn. The
 * destiny field remembers which skill was lent, which is what lets a later call take it back.
 */
#include "app/model/heroes/CharacterRecord.h"

#include "app/Registry.h"
#include "app/config/heroes/Character.h"
#include "app/config/table/Tables.h"

namespace game {

namespace {

const Learned* find(const std::vector<Learned>& list, int64_t id) {
    for (const Learned& learned : list)
        if (learned.id == id) return &learned;
    return nullptr;
}

/// The skill that stands in for the combo of a character who wears this weapon, or 0.
int64_t destinySkill(const CharacterRow& character, int64_t weapon) {
    // A Destiny of 0 is ruled out first, or it would match a weapon id of 0.
    if (!character.Destiny || weapon != character.Destiny) return 0;
    const EquipRow* row = ixo.data->find<EquipRow>(weapon);
    return row && !row->Destiny_Skill.empty() ? row->Destiny_Skill.front().id : 0;
}

}  // namespace

const Learned* CharacterRecord::getSkillById(int64_t skill) const {
    return find(skill_list, skill);
}

const Learned* CharacterRecord::getTalentById(int64_t talent) const {
    return find(talent_list, talent);
}

void CharacterRecord::syncDestiny() {
    const CharacterRow* row = ixo.data->find<CharacterRow>(id);
    if (!row) return;
    const auto swap = [this](int64_t from, int64_t to) {
        auto* skill = const_cast<Learned*>(getSkillById(from));
        if (skill) skill->id = to;
    };
    const int64_t combo = row->Combo_Skill.id;
    // The old loan is undone before the weapon is looked at. With combo 10 and lent skill 99, a
    // second call turns 99 into 10 and back into 99; with the weapon gone it stops at 10. Only the
    // id changes, so the level stays.
    if (destiny) swap(destiny, combo);
    destiny = destinySkill(*row, equip_list.id(Seat::WEAPON));
    if (destiny) swap(combo, destiny);
}

}  // namespace game
