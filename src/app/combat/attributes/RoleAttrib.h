#pragma once

#include "app/config/table/Tables.h"
#include "app/model/heroes/Account.h"
#include "app/model/heroes/AttribCalculator.h"

namespace game::combat {

/// Gathers everything that a hero has grown by into its attributes and its power. Throws
/// when a row or a card that the record names is missing.
RoleAttrib calc_role_attrib(const Tables& tables, const CharacterRecord& role,
                            const Account& account = {});

}  // namespace game::combat
