#pragma once

#include "server/game/heroes/Formations.h"
#include "server/game/heroes/Heroes.h"
#include "server/game/roles/RaisedRoles.h"

/// Two pets whom the first bond of FRIEND joins.
constexpr int64_t FRIEND = 10010046, SECOND_FRIEND = 10040028;

/// The leader and two pets, grown and dressed for the role's level.
inline void trainParty(server::Role& role) {
    for (const int64_t pet : {FRIEND, SECOND_FRIEND})
        if (!server::findPet(role, pet))
            *role.data().add_pet_list() =
                server::newPet(server::rowOf<game::CharacterRow>(role.tables(), pet));
    server::train(role, {server::LEADER, FRIEND, SECOND_FRIEND}, 0.8);
    server::lineUp(role, {FRIEND, SECOND_FRIEND});
    server::updatePower(role);
}

/// Only these pets are left, and none stands in the formation.
inline void keepPets(server::Role& role, std::initializer_list<int64_t> pets) {
    server::lineUp(role, {});
    role.data().clear_pet_list();
    for (const int64_t pet : pets)
        *role.data().add_pet_list() =
            server::newPet(server::rowOf<game::CharacterRow>(role.tables(), pet));
    server::updatePower(role);
}
