#pragma once

#include <algorithm>

#include "app/config/heroes/Character.h"
#include "app/config/heroes/growth/Levels.h"
#include "server/game/Role.h"

/// Leaders and pets. They are two message types with the same fields, so what serves both is a
/// template or a generic lambda.
namespace server {

using Skills = google::protobuf::RepeatedPtrField<pb::Learned>;

/// A row that a request or a role names; refuses when there is none.
template <class Row>
const Row& rowOf(const game::Tables& tables, int64_t id) {
    const Row* row = tables.find<Row>(id);
    require(row, "There is no such thing.");
    return *row;
}

/// The level that counts on beyond 100 after a rebirth, and its setter.
template <class Hero>
int totalLevel(const Hero& hero) {
    return game::totalLevel(int(hero.level()), hero.reincarnat_lev());
}
template <class Hero>
void setTotalLevel(Hero& hero, int level) {
    hero.set_level(std::min(level, game::CHARACTER_MAX_LEVEL));
    hero.clear_reincarnat_lev();
    while ((level -= game::CHARACTER_MAX_LEVEL) > 0)
        hero.add_reincarnat_lev(std::min(level, game::CHARACTER_MAX_LEVEL));
}

/// Null when the role hasn't got it.
const pb::Pet* findPet(const Role& role, int64_t id);
/// These refuse when the role hasn't got it.
const pb::Pet& petOf(const Role& role, int64_t id);
pb::Pet& petOf(Role& role, int64_t id);

/// Calls with the leader, for LEADER or the leader's character, or else with that pet.
///
///     withHero(role, req.id(), [&](auto& hero) { hero.set_star(hero.star() + 1); });
template <class Call>
decltype(auto) withHero(Role& role, int64_t id, Call call) {
    pb::Leader& leader = *role.data().mutable_leader();
    return id == LEADER || id == leader.id() ? call(leader) : call(petOf(role, id));
}
template <class Call>
decltype(auto) withHero(const Role& role, int64_t id, Call call) {
    const pb::Leader& leader = role.data().leader();
    return id == LEADER || id == leader.id() ? call(leader) : call(petOf(role, id));
}

/// Calls with the leader, then with each pet.
template <class Call>
void eachHero(Role& role, Call call) {
    call(*role.data().mutable_leader());
    for (pb::Pet& pet : *role.data().mutable_pet_list()) call(pet);
}

/// Copies a hero into the reply's `leader` or `pet`.
template <class Response>
void putHero(Response& resp, const Role& role, int64_t id) {
    if (id == LEADER || id == role.data().leader().id())
        *resp.mutable_leader() = role.data().leader();
    else
        *resp.mutable_pet() = petOf(role, id);
}

/// On their first day.
pb::Leader newLeader(const game::CharacterRow& character);
pb::Pet newPet(const game::CharacterRow& character);
/// The characters that can be pets, in the table's order.
std::vector<const game::CharacterRow*> allPets(const game::Tables& tables);

/// Adds the skills that so many stars have opened and that are still missing, at level 1.
void openSkills(Skills& skills, const game::CharacterRow& character, int64_t star);

}  // namespace server
