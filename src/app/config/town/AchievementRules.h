#pragma once

#include <string>
#include <vector>

#include "app/config/table/Tables.h"
#include "app/config/town/Achievement.h"

/// The achievement hall, and the conditions that stand in the same table.
namespace game {

/// What is asked before a ruin opens, line by line.
struct OpenConditions {
    struct Line {
        TextId note;
        bool met = false;
    };
    std::vector<Line> lines;
    bool open = false;
};
/// The current stage is the first that the player hasn't passed. Closed for an unknown condition.
OpenConditions openConditions(const Tables& tables, int64_t achievement, int64_t currentStage,
                              int leaderLevel);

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
