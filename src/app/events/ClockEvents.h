#pragma once

#include "app/events/Event.h"

/// How screens learn that time has passed. For a time that a record names, a countdown calls at its
/// end.
namespace game {

/// Midnight or five o'clock has passed: what is counted by the day begins anew.
inline constexpr Event<> UPDATE_GAME_DAY{"update_game_day"};

}  // namespace game
