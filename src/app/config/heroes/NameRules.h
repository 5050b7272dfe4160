#pragma once

#include <string>
#include <string_view>

#include "app/config/heroes/LeaderIds.h"
#include "app/config/table/Tables.h"

/// The names of players, guilds and teams: those that are typed, and those of the dice.
namespace game {

/// Diamonds for a player's new name.
constexpr int RENAME_PRICE = 500;

enum class NameCheck { VALID = 1, BAD_LENGTH = -1, BAD_CHARACTER = -2 };
/// A name has 1 to 12 digits, Latin letters without accents, or Thai letters.
NameCheck validateNameString(std::string_view name);
/// What the player is told about a name that won't do; empty for a good one.
TextName objectionTo(std::string_view name, TextName badLength = "common.name_bad_length",
                     TextName badCharacters = "common.name_bad_characters");

/// All are empty when the table has no such names.
std::string randomMale(const Tables& tables);
std::string randomFemale(const Tables& tables);
std::string randomName(const Tables& tables, Sex sex);
std::string randomGuild(const Tables& tables);  ///< unused

}  // namespace game
