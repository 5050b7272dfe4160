/*
 * Pictures the pet list, panel and pop-ups for chosen collections. The role is prepared on
 * entering, or given fragments afterwards, and in both cases before the screen opens.
 */
#include "app/config/goods/ItemIds.h"
#include "app/module/heroes/character/Heroes.h"
#include "app/module/heroes/pet/Options.h"
#include "tests/shots/Shot.h"

namespace game::pet {
namespace {

SHOT(Pet, collecting) {
    enterAt(60, trainParty);
    const auto pets = server::allPets(role().tables());
    give(petFragment(pets[20]->ID), 200);
    give(petFragment(pets[30]->ID), 7);
    open(PET);
}

SHOT(Pet, nobodyToPick) {
    enterAt(30, [](server::Role& role) { keepPets(role, {}); });
    open(PET, {.tp = PetListOptions::PICK});
}

SHOT(PetPro, grown) {
    enterRich(trainParty);
    open(PET_PRO, {.id = SECOND_FRIEND});
}

SHOT(PetPro, bare) {
    enterAt(30, [](server::Role& role) { keepPets(role, {FRIEND}); });
    open(PET_PRO, {.id = FRIEND});
}

// The id is found while the role is being prepared, so the callback captures `rare` by reference.
// The loop doesn't stop at a match: the last pet of that quality wins, and without one the id
// stays 0.
SHOT(PetGet, rare) {
    constexpr int RARE = 18;
    int64_t rare = 0;
    enterAt(30, [&](server::Role& role) {
        for (const CharacterRow* pet : server::allPets(role.tables()))
            if (pet->Qualifications == RARE) rare = pet->ID;
        keepPets(role, {rare});
    });
    open(PET_GET, {rare});
    wait(2s);
}

SHOT(PetRelationShip, several) {
    enterRich();
    open(PET_RELATION_SHIP, {FRIEND});
}

}  // namespace
}  // namespace game::pet
