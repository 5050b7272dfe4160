#pragma once

#include <string>
#include <string_view>

#include "app/config/challenge/Tower_buff.h"

namespace game {

/// A buff of the tower, or several of one kind taken together.
struct TowerBuff {
    int64_t id = 0;  ///< unused: a row of Tower_buff
    TowerBuffKind type = TowerBuffKind::BUFF_ATK;
    int value = 0;   ///< a plain amount …
    int valueP = 0;  ///< … or else percent
    int cost = 0;    ///< in the tower's own stones

    static bool exists(int64_t id);
    /// Throws when there is no such buff.
    static TowerBuff load(int64_t id);

    bool isAbsolute() const { return value > 0; }
    int getValue() const { return isAbsolute() ? value : valueP; }
    std::string_view getUnit() const { return isAbsolute() ? "" : "%"; }
    std::string getName() const;

    /// Plain amounts and percents of one kind stay apart.
    bool canMerge(const TowerBuff& other) const;
    /// Adds another buff to this one; false when they don't go together.
    bool merge(const TowerBuff& other);

    /// With name, value and unit in the places of the pattern.
    std::string getDescription(std::string_view pattern = "{1}+{2}{3}") const;  ///< unused
    /// A line in the list of the buffs that the player has.
    std::string getBuffString() const;
};

}  // namespace game
