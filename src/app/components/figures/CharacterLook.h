#pragma once

#include <optional>
#include <span>

#include "app/model/heroes/CharacterRecord.h"

namespace game {

struct RoleSnapshot;

/// What is seen on a leader, by the ids of the looks; 0 leaves a part as it was drawn.
struct Avatar {
    int64_t weapon = 0, wing = 0, head = 0;
    bool operator==(const Avatar&) const = default;
};

/// Who a figure is, and what shows of him. Every kind of figure takes one.
struct CharacterLook {
    int64_t id = 0;           ///< LEADER stands for the player's own; 0 for nobody
    std::optional<int> star;  ///< of the ring below the feet; else as the character has it
    int64_t weapon = 0, wing = 0, head = 0;  ///< equipment
    HeroRecord::Covers override_avatar;
    double percent = 0;       ///< of health
    std::optional<int> tips;  ///< a number in place of a figure

    /// The equipment, under the artifacts that cover it at this time.
    Avatar avatar() const;
    /// Whether a figure shows nothing else for this one.
    bool looksLike(const CharacterLook& other) const;
};

/// A pet, or a hero without artifacts.
CharacterLook lookOf(const CharacterRecord& character);
CharacterLook lookOf(const HeroRecord& hero);
/// Another player, or a role to choose.
CharacterLook lookOf(const RoleSnapshot& snapshot);
/// Somebody who tries equipment on.
CharacterLook lookOf(int64_t character, const EquipSlots& equips);
/// The player's leader (by LEADER or by character) or pet; a pet not yet owned has no star.
CharacterLook ownLook(int64_t character);
/// What a fighter wears, by seat; seats 9 to 11 hold what is lent to the first, second and fifth.
CharacterLook fighterLook(int64_t id, std::span<const int64_t> equips);

}  // namespace game
