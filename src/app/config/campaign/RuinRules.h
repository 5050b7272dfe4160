#pragma once

#include <optional>
#include <vector>

#include "app/config/table/Tables.h"
#include "app/config/table/Values.h"

/// When a ruin comes, and how often it can be fought in. It comes as soon as its conditions are
/// met, and stays for good; its passes are new every day.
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
/// They stand among the achievements, where the ruin's `Open_Condition` leads. The current stage is
/// the first that the player hasn't passed. Closed for an unknown condition.
OpenConditions openConditions(const Tables& tables, int64_t achievement, int64_t currentStage,
                              int leaderLevel);

/// Of each stage.
inline constexpr int RUIN_PASSES_A_DAY = 5;
/// The diamonds for the next reset of a ruin stage on this day; nothing after the last. How many
/// there are depends on the player's VIP level, too (`YIJI_TIMES`).
std::optional<int> ruinResetPrice(const Tables& tables, int resetsToday);

}  // namespace game
