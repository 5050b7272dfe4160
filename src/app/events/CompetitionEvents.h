#pragma once

#include "app/events/Channels.h"
#include "app/events/Event.h"

/// News of the player's competition team.
namespace game {

inline constexpr Event<> COMPETITION_KICK_OUT{"completition.kick.out"};
inline constexpr Event<> COMPETITION_TEAM_DISBAND_NOTIFY{"completition.team.disband.notify"};
/// The red point of the competition's entry may have changed.
inline constexpr Event<> COMPETITION_POINT_MAIN_MSG{"completition.point.main.msg", channel::GLOBAL};

}  // namespace game
