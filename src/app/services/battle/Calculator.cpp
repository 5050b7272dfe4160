/*
 * Passes each calculation on to the functions in `combat`, adding the game's tables from
 * `ixo.data`. The class holds no state, so the results depend only on the tables and the
 * arguments.
 */
#include "app/services/battle/Calculator.h"

#include "app/Registry.h"
#include "app/Service.h"
#include "app/combat/attributes/MonsterAttrib.h"
#include "app/combat/attributes/RoleAttrib.h"

namespace game {

namespace {

const Service calculator{&Registry::calculator, Service::of<Calculator>};

}  // namespace

RoleAttrib Calculator::calc_role_attrib(const CharacterRecord& character,
                                        const Account& account) const {
    return combat::calc_role_attrib(*ixo.data, character, account);
}

MonsterAttrib Calculator::mcalculate(int64_t monster, std::span<const double> aid) const {
    return combat::get_monster_attrib(*ixo.data, monster, aid);
}

}  // namespace game
