#pragma once

#include "app/config/TimeSpans.h"

/// Who may ask to join a guild.
namespace game {

/// To so many guilds a player may apply at a time.
constexpr int MAX_APPLY_TIMES = 5;
/// After leaving a guild, before another may be asked.
constexpr int64_t GUILD_PAUSE = HOUR;

}  // namespace game
