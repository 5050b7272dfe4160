#pragma once

#include <string>
#include <string_view>

#include "app/extension/mvc/View.h"
#include "app/model/PlayerRules.h"
#include "app/model/guild/GuildData.h"
#include "app/module/common/controls/Labels.h"
#include "app/module/common/icons/PowerIndicator.h"
#include "app/module/common/players/GuildBadge.h"

/// What several of the guild's screens read, say and show.
namespace game::guild {

GuildData& records();
/// An empty one while none is held.
const GuildSummary& summary();
/// The player's own part.
RoleGuild& membership();
/// The player holds the office that a `guild_right` takes, or a higher one.
bool may(GuildOffice least);

std::string officeName(GuildOffice office);
/// "20:45-21:15"; the end isn't wrapped at midnight.
std::string warWindowFrom(int hour, int minute, std::string_view dash = "-");
/// The same for one of the opening times 1 to 3; "-" for any other number.
std::string warWindow(int index, std::string_view dash = "-");
using common::showBadge;
using common::showPower;
using common::write;

/// The row of a member to whom something may be given; its button is "btn_allot".
constexpr const char* ALLOT_CELL = "View/Guild/AllotCell.csb";
void showRecipient(View& cell, const GuildMember& member);

}  // namespace game::guild
