#pragma once

#include <optional>
#include <string>

#include "app/components/figures/CharacterLook.h"
#include "app/config/heroes/Character.h"
#include "app/model/heroes/AttribCalculator.h"
#include "app/model/heroes/HeroDetail.h"

namespace game::character {

/// Whom a panel shows: a copy of one of the player's heroes, or anybody's to look at.
struct HeroView {
    CharacterRecord record;
    std::string name;  ///< without the suffix of its quality
    CharacterLook look;
    bool leader = false;
    std::optional<Account> account = {};  ///< absent for a hero that the player may change

    bool ismine() const { return !account; }
    /// What names it among the player's heroes: LEADER, or the pet.
    int64_t ownId() const { return leader ? LEADER : record.id; }
    Job job() const;
    /// All 0 for a record that names rows which this client hasn't.
    RoleAttrib attributes() const;
};

/// The leader or a pet; one that the player hasn't is shown at level 1, with one star.
HeroView ownHero(int64_t character);
HeroView viewOf(const HeroDetail& hero);
HeroView viewOf(const PetDetail& pet);

}  // namespace game::character
