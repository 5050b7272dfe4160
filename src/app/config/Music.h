#pragma once

#include <string>

#include "app/config/table/Tables.h"

/// Which music plays where, as a name in the folder "Music"; empty where the one before goes on.
namespace game {

inline constexpr const char* LOGIN_MUSIC = "001.Title";

std::string musicOfCampsite(const Tables& tables, int64_t campsite);
/// Of the campaign, or of a ruin.
std::string musicOfStage(const Tables& tables, int64_t stage);

}  // namespace game
