#pragma once

#include <span>
#include <vector>

#include "app/config/heroes/Character.h"
#include "app/config/table/Tables.h"
#include "app/model/heroes/Account.h"
#include "app/model/heroes/AttribCalculator.h"

/// The ways in which a hero grows, and what each of them gives.
namespace game::combat {

/// Whose attributes are being put together.
struct Subject {
    const Tables& tables;
    const CharacterRecord& role;
    const CharacterRow& conf;
    const Account& account;

    /// Only the first rebirth counts.
    int level() const {
        return role.level + (role.reincarnat_lev.empty() ? 0 : role.reincarnat_lev.front());
    }
};

/// Adds the attacks, criticals and life that the six natures of a pool are worth.
void calc_derived(AttrList& pool, Job job);

// ---- The character itself

/// Quality steps, levels and stars: what most percentages are taken of.
AttrList basePool(const Subject& who);
AttrList talentPool(const Subject& who);
/// What a pet wins for good by its rebirth.
std::span<const AttrAmount> rebirthGain(const Subject& who);
/// Adds the buffs of the passive skills that always work. `lent` are those of destiny equipment.
void addPassiveSkills(AttrList& sum, const Subject& who, const AttrList& base,
                      std::span<const Learned> skills, std::span<const int64_t> lent);

// ---- What it wears

struct Outfit {
    AttrList equipment, blessing, cards, mastery;
    std::vector<int64_t> lentSkills;
};
/// Also writes the equipment, the suits and the skills that it changes into the result.
Outfit dress(const Subject& who, RoleAttrib& result);
/// Adds the shares of equipment and blessing that the character's stars give on top.
void addStarTalents(AttrList& sum, const Subject& who, const Outfit& outfit);
/// What the guild's artifacts add. Writes the looks of those that show into the result.
AttrList artifactPool(const Subject& who, const AttrList& base, RoleAttrib& result);

// ---- What it owes to others

/// The character's bonds, and the player's achievements and collections.
AttrList bondPool(const Subject& who, const AttrList& base);
void addHeirlooms(AttrList& sum, const Subject& who);
/// The guild's training for the character's job.
AttrList guildPool(const Subject& who);
AttrList marriagePool(const Subject& who);

}  // namespace game::combat
