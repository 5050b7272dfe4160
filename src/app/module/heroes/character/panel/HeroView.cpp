/*
 * Makes HeroViews from the player's own data or from the details of somebody's hero, and answers
 * what panels ask of them. The account decides which calculation is used: without one the hero
 * counts as the player's own.
 */
#include "app/module/heroes/character/panel/HeroView.h"

#include <exception>

#include "app/Registry.h"
#include "app/model/PlayerRules.h"
#include "engine/base/Log.h"

namespace game::character {

Job HeroView::job() const {
    const CharacterRow* row = getCharacterRow(record.id);
    return row ? row->Job_Type : Job::GENERAL;
}

RoleAttrib HeroView::attributes() const {
    try {
        return account ? ixo.calculator->calc_role_attrib(record, *account)
                       : ixo.calculator->calculate(record);
    } catch (const std::exception& error) {
        // A failed calculation is logged and gives empty attributes, so the panel can still be
        // drawn.
        engine::logWarning("hero", error.what());
        return {};
    }
}

HeroView ownHero(int64_t character) {
    const CharacterRecord* own = getBaseData(character);
    // The record is copied; later changes to the hero show only after ownHero is called again.
    return {.record = own ? *own : CharacterRecord{.id = character, .level = 1, .star = 1},
            .name = getRoleName(own ? own->id : character),
            .look = ownLook(character),
            .leader = isLeader(character)};
}

HeroView viewOf(const HeroDetail& hero) {
    return {hero.record, hero.nickname, lookOf(hero.record), true, hero.account};
}

HeroView viewOf(const PetDetail& pet) {
    return {pet.record, characterName(pet.record.id), lookOf(pet.record), false, pet.account};
}

}  // namespace game::character
