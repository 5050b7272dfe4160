#pragma once

#include <string>
#include <variant>
#include <vector>

#include "app/model/guild/GuildTerritory.h"

/// Who stands in the player's field of a territory, and who of them can be attacked.
namespace game::guild {

/// A player, a guardian or a gate.
using Combatant = std::variant<GuildFighter, GuildNpc>;

/// The player comes first. Behind the defenders stand a field's guardian, until he falls, and its
/// gate.
std::vector<Combatant> defendersIn(const GuildTerritory& land, PvpField field);
std::vector<Combatant> attackersIn(const GuildTerritory& land);
/// The same one, however he has changed.
bool isSame(const Combatant& one, const Combatant& other);

/// 100 for whoever has no greatest life.
double hpPercent(const Combatant& entry);
LocalTime arrivalOf(const GuildFighter& fighter);

/// A guardian who stands, or a player who has arrived and is alive.
bool isValidDefenser(const Combatant& entry);
/// The side is that of the entry. A gate is out of reach while anybody defends it.
bool isRoleAttackable(const GuildTerritory& land, const Combatant& entry, WarSide side);

}  // namespace game::guild
