#pragma once

#include <string>

#include "app/config/table/Tables.h"
#include "app/config/town/Achievement.h"

/// The achievement hall.
namespace game {

/// The points of all achievements of a type together.
int achievementPoints(const Tables& tables, AchievementType type);

/// How far the score has come within the player's achievement level.
struct LevelProgress {
    int have = 0;
    int need = 0;
    bool operator==(const LevelProgress&) const = default;
};
LevelProgress achievementProgress(const Tables& tables, int level, int score);

/// The picture's file, below ICON_PATH; empty when the row has none.
std::string achievementIcon(const AchievementRow& row);

}  // namespace game
