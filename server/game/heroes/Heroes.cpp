/*
 * Builds new leaders and pets from their character rows, finds a role's pets and opens skills by
 * star. newHero serves both message types and relies on openSkills, which can be called again
 * after each new star because it passes over skills already learned.
 */
#include "server/game/heroes/Heroes.h"

#include "app/model/goods/EquipRecord.h"

namespace server {

namespace {

template <class Hero>
Hero newHero(const game::CharacterRow& character) {
    Hero hero;
    hero.set_id(character.ID);
    hero.set_level(1);
    // Must be set before openSkills reads it. A row with Star_Level 0 still starts at one star.
    hero.set_star(std::max(1, character.Star_Level));
    openSkills(*hero.mutable_skill_list(), character, hero.star());
    for (int seat = 1; seat <= game::EquipSlots::COUNT; ++seat)
        hero.add_equip_list()->set_posi(seat);
    return hero;
}

}  // namespace

// The pointer leads into the role's own pet list, so it must not be kept once that list changes.
const pb::Pet* findPet(const Role& role, int64_t id) {
    const auto& pets = role.data().pet_list();
    const auto pet = std::ranges::find(pets, id, &pb::Pet::id);
    return pet == pets.end() ? nullptr : &*pet;
}

const pb::Pet& petOf(const Role& role, int64_t id) {
    const pb::Pet* pet = findPet(role, id);
    require(pet, "You don't have this companion.");
    return *pet;
}

pb::Pet& petOf(Role& role, int64_t id) {
    auto& pets = *role.data().mutable_pet_list();
    const auto pet = std::ranges::find(pets, id, &pb::Pet::id);
    require(pet != pets.end(), "You don't have this companion.");
    return *pet;
}

pb::Leader newLeader(const game::CharacterRow& character) { return newHero<pb::Leader>(character); }

pb::Pet newPet(const game::CharacterRow& character) { return newHero<pb::Pet>(character); }

std::vector<const game::CharacterRow*> allPets(const game::Tables& tables) {
    // The pointers lead into the tables, which have to outlive the result.
    std::vector<const game::CharacterRow*> pets;
    for (const game::CharacterRow& row : tables.all<game::CharacterRow>())
        if (isPet(row)) pets.push_back(&row);
    return pets;
}

void openSkills(Skills& skills, const game::CharacterRow& character, int64_t star) {
    const auto open = [&](int64_t needed, const game::SkillEntry& skill) {
        // An id of 0 is an empty entry. A skill already learned is left alone, so its level
        // survives.
        if (star < needed || !skill.id || std::ranges::count(skills, skill.id, &pb::Learned::id))
            return;
        pb::Learned& learned = *skills.Add();
        learned.set_id(skill.id);
        learned.set_level(1);
    };
    open(1, character.Nor_Skill);  // a fight gives nobody a skill that isn't listed
    open(1, character.Combo_Skill);
    int64_t needed = 1;
    // The n-th entry needs n stars, and an empty one still uses up its number. The four passive
    // lists open whole, at 3, 4, 5 and 6 stars. A hero with 4 stars thus has the first four
    // entries and the first two passive lists.
    for (const game::SkillEntry& skill : character.Skill_List) open(needed++, skill);
    needed = 3;
    for (const auto* passives : {&character.Passive_Skill_1, &character.Passive_Skill_2,
                                 &character.Passive_Skill_3, &character.Passive_Skill_4}) {
        for (const game::SkillEntry& skill : *passives) open(needed, skill);
        ++needed;
    }
}

}  // namespace server
