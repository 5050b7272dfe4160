#pragma once

#include <array>

#include "app/config/heroes/Units.h"
#include "app/model/heroes/AttrList.h"

/// What the attributes of heroes and of monsters are both put together with.
namespace game::combat {

/// The resistances that a row's `K_Base` gives, in its order.
constexpr std::array<int, 10> BORN_RESISTANCES = {
    Attrib::ANTI_TIAOXIN,  Attrib::ANTI_TIANNU, Attrib::ANTI_CHUXUE, Attrib::ANTI_ZHONGDU,
    Attrib::ANTI_BINGDING, Attrib::ANTI_SHIHUA, Attrib::ANTI_CHENMO, Attrib::ANTI_XUANYUN,
    Attrib::ANTI_SHIMING,  Attrib::ANTI_MOVE_SP};

inline void addResistances(AttrList& list, const std::array<double, 10>& K_Base) {
    for (size_t i = 0; i < K_Base.size(); ++i) list.add_attrib(BORN_RESISTANCES[i], K_Base[i]);
}

/// Everybody attacks in one way only, and loses what serves the other.
inline void keepOwnAttack(AttrList& list, AttackKind kind) {
    constexpr std::array PHYSICAL = {Attrib::PHYATT, Attrib::BLOCK, Attrib::PHYCRI};
    constexpr std::array MAGICAL = {Attrib::MAGATT, Attrib::MAGPEN, Attrib::MAGCRI};
    for (const int id : isMagical(kind) ? PHYSICAL : MAGICAL) list.set_attrib(id, 0);
}

}  // namespace game::combat
