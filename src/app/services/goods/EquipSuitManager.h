#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <optional>
#include <vector>

namespace game {

struct CharacterRecord;

/// Tells the player of the suits that a change of equipment or cards has completed (`ixo.suit`).
/// It is asked before the change, and with `show` after it.
class EquipSuitManager {
public:
    /// Rows of Equip_Master, as `RoleAttrib::equip_suit`.
    using Suits = std::array<int64_t, 3>;
    /// What was last seen of a character (LEADER too); none for somebody whom the player hasn't.
    /// With `show` or `force` it looks anew, and with `show` each suit that has risen since gets
    /// its banner.
    std::optional<Suits> checkCharacterSuit(int64_t character, bool show, bool force = false);
    /// One banner after the other, with the attributes that matter to the character.
    void showActiveQueue(const std::vector<int64_t>& suits, const CharacterRecord& character) const;

private:
    std::map<int64_t, Suits> data_;  ///< outlives a logout
};

}  // namespace game
