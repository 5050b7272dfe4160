#pragma once

#include <string>

#include "app/config/Folders.h"

/// The measures of the town, in points of its road.
namespace game::town::MainDefine {

/// Where the leader starts during a story that names no place.
constexpr double playerStartPoint = 50;
/// Between two members of the party, beside half the width of each.
constexpr double playerGap = 10;
/// So much more, and a member starts to follow.
constexpr double followDistance = 10;
/// From here on the leader leaves for the campaign.
constexpr double exitX = 2250;

/// A file among the town's animations.
inline std::string gafPath(const std::string& file) { return EFFECT_PATH + ("Main/" + file); }

}  // namespace game::town::MainDefine
