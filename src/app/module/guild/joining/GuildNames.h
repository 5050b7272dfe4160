#pragma once

#include <string>

#include "app/manager/requests/Refusals.h"

/// What founding and renaming a guild have in common.
namespace game::guild {

/// False when the player can't pay or the name won't do, of which he has then been told.
bool checkNewName(const std::string& name, int diamonds, size_t longest);
/// What the server may have against a name.
Refusals nameRefusals();

}  // namespace game::guild
