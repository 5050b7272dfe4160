#pragma once

#include "app/model/heroes/AttribCalculator.h"

namespace game {

/// `ixo.calculator`: the rules of combat over the game's tables, for the records that stand below
/// them and for screens.
class Calculator : public AttribCalculator {
public:
    RoleAttrib calc_role_attrib(const CharacterRecord& character,
                                const Account& account) const override;
    MonsterAttrib mcalculate(int64_t monster, std::span<const double> aid = {}) const override;
};

}  // namespace game
