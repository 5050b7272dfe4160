#pragma once

#include "app/config/table/Tables.h"

/// How often a member can fight in the guild's campaign, and what it brings. Which stages are open
/// is in model/guild/GuildCampaignProgress.h.
namespace game {

constexpr int GUILD_FIGHTS_A_DAY = 3;
/// The diamonds for new fights, after so many purchases today.
int guildFightsPrice(const Tables& tables, int bought);

/// Pieces of everything that a stage shows, when it falls.
constexpr int GUILD_BOOTY_EACH = 3;

}  // namespace game
