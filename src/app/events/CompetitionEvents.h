#pragma once

#include "app/events/Event.h"

/// News of the player's competition team.
namespace game {

inline constexpr Event<> COMPETITION_KICK_OUT{"completition.kick.out"};
inline constexpr Event<> COMPETITION_TEAM_DISBAND_NOTIFY{"completition.team.disband.notify"};

}  // namespace game
