#pragma once

#include <optional>
#include <string>

#include "app/config/guild/GuildBuildingRules.h"
#include "app/model/RoleData.h"

/// What the guild's screens say about an attribute.
namespace game::guild {

GuildLevel stateOf(const GuildAttribute& attribute);
std::string nameOf(const GuildAttribute& attribute);
std::string noteOf(const GuildAttribute& attribute);
std::string effectOf(const GuildAttribute& attribute, int level);
/// The experience to the next level; nothing at the last.
std::optional<int> neededAfter(const GuildAttribute& attribute, int level);
/// The guild's own level for null.
const GuildAttribute& orGuildLevel(const GuildAttribute* attribute);

}  // namespace game::guild
