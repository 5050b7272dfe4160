#pragma once

#include <algorithm>

#include "app/combat/Setups.h"
#include "app/config/battle/Skill.h"
#include "app/config/heroes/Character.h"

namespace game::combat {

inline bool isLeaderRow(const CharacterRow& row) {
    return row.AI_Type == AiType::LEADER && row.Nor_Skill.id;
}

/// A character of the game's tables who knows every skill that its row names.
inline CharacterRecord grown(const CharacterRow& row, int level, int star) {
    CharacterRecord role{.id = row.ID, .level = level, .star = star, .evolve = 1 + level / 10};
    role.skill_list.push_back({row.Nor_Skill.id, 1});
    if (row.Combo_Skill.id) role.skill_list.push_back({row.Combo_Skill.id, level});
    for (const auto* skills :
         {&row.Skill_List, &row.Passive_Skill_1, &row.Passive_Skill_2, &row.Passive_Skill_3,
          &row.Passive_Skill_4, &row.Reincarnat_Skill_1, &row.Reincarnat_Skill_2,
          &row.Reincarnat_Skill_3, &row.Reincarnat_Skill_4})
        for (const SkillEntry& skill : *skills) role.skill_list.push_back({skill.id, level});
    return role;
}

/// Any leader and any pets of the game's tables, with any stars, in any of the first seven slots.
inline Team randomTeam(const Tables& tables, Dice& dice, int level, int size = 5) {
    std::vector<const CharacterRow*> leaders, pets;
    for (const CharacterRow& row : tables.all<CharacterRow>()) {
        if (isLeaderRow(row)) leaders.push_back(&row);
        if (isPet(row)) pets.push_back(&row);
    }
    Team team;
    std::vector<int> slots = {1, 2, 3, 4, 5, 6, 7};
    for (int member = 0; member < size; ++member) {
        const CharacterRow* row = dice.pick(member == 0 ? leaders : pets);
        const int slot = dice.pick(slots);
        std::erase(pets, row);
        std::erase(slots, slot);
        team.role_list.push_back({slot, grown(*row, level, int(dice.roll(1, 7)))});
    }
    return team;
}

}  // namespace game::combat
