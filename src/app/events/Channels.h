/*
 * Gives the texts that `Event::key()` hashes after an event's name, so that one name on two
 * channels makes two separate events: "worldboss.damage" on WORLDBOSS and on MARRIAGE reach
 * different listeners.
 */
#pragma once

#include <string_view>

/// The channels on which parts of the game talk among themselves.
namespace game::channel {

constexpr std::string_view GLOBAL = "global";
constexpr std::string_view ACTIVITY = "activity";
constexpr std::string_view BAG = "bag";
constexpr std::string_view AWAKE = "awake";
constexpr std::string_view BATTLE = "battle";
constexpr std::string_view CHAT = "chat";
constexpr std::string_view CHIP = "chip";
constexpr std::string_view COMPETITION = "competition";
constexpr std::string_view FOSTER = "foster";
constexpr std::string_view GARDEN = "garden";
constexpr std::string_view GROUPBATTLE = "groupbattle";  ///< unused
constexpr std::string_view GROW = "grow";
constexpr std::string_view GUILD = "guild";
constexpr std::string_view INFLUENCE = "influence";
constexpr std::string_view LVLUP = "lvlup";
constexpr std::string_view MAIL = "mail";
constexpr std::string_view MARRIAGE = "marriage";
constexpr std::string_view MYSTERYSHOP = "mysteryshop";
constexpr std::string_view PET = "pet";
constexpr std::string_view PVE = "pve";
constexpr std::string_view PVP = "pvp";
constexpr std::string_view SHARE = "share";
constexpr std::string_view SUMMON = "summon";
// The capital T counts: `key()` folds the case of names but takes a channel's letters as they are,
// so "talent" would give another key, and listeners there would miss what is posted here.
constexpr std::string_view TALENT = "Talent";
constexpr std::string_view TASK = "task";
constexpr std::string_view TOWER = "tower";
constexpr std::string_view WORLDBOSS = "worldboss";

}  // namespace game::channel
