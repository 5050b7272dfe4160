#pragma once

#include "app/config/Tables.h"
#include "app/model/Account.h"
#include "app/model/AttribCalculator.h"

namespace game::combat {

/// Gathers everything that a hero or pet has grown by into its attributes and its power. Throws
/// when a row or a card that the record names is missing.
RoleAttrib calc_role_attrib(const Tables& tables, const CharacterRecord& role,
                            const Account& account = {});

}  // namespace game::combat
