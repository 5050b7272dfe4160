#pragma once

#include <cstddef>
#include <string>

/// What a guild shows of itself: its name, its notice and its badge.
namespace game {

/// In diamonds.
constexpr int GUILD_RENAME_PRICE = 2000;
/// The new name, in characters; a guild may be founded with a longer one.
constexpr size_t LONGEST_GUILD_RENAME = 7;
/// In bytes.
constexpr size_t LONGEST_GUILD_NOTICE = 90;

/// A guild's `icon` is the number of its badge, from 1.
constexpr int GUILD_BADGES = 10;
std::string guildBadge(int icon, bool big = false);

}  // namespace game
