#pragma once

#include "app/events/Event.h"

/// How screens learn that time has passed. For a time that a record names, a countdown calls at its
/// end.
namespace game {

/// Midnight or five o'clock has passed: what is counted by the day begins anew.
inline constexpr Event<> UPDATE_GAME_DAY{"update_game_day"};

/// A full hour has passed, and a few seconds: not all players ask in one moment. Rounds, seasons
/// and opening hours turn with it, so whatever shows one of them asks anew.
inline constexpr Event<> UPDATE_GAME_HOUR{"update_game_hour"};

}  // namespace game
