#pragma once

#include <cstdint>

namespace game {

/// Suits of equipment that are worn together (`ixo.suit`), as far as dressing concerns them.
class EquipSuitManager {
public:
    virtual ~EquipSuitManager() = default;

    /// Looks at what a character wears now. With `announce` the player sees which suits, or which
    /// levels of them, are complete since the last look.
    virtual void checkCharacterSuit(int64_t character, bool announce) = 0;
};

}  // namespace game
