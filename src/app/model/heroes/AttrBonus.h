#pragma once

#include <vector>

#include "app/config/heroes/Attribute.h"

namespace game {

/// What something adds to a character's attributes (`Attrib`).
struct AttrBonus {
    std::vector<AttrAmount> value;  ///< flat
    std::vector<AttrAmount> perct;  ///< percent of the character's own value
};

/// What the whole team owes to its player, by source.
struct TeamAttrBonus {
    AttrBonus achv;           ///< unused
    AttrBonus collect_pet;    ///< unused
    AttrBonus collect_equip;  ///< unused
    AttrBonus other;          ///< unused
    AttrBonus total;
};

}  // namespace game
