/*
 * Tells whether a ruin's conditions are met, with a note for each, and what the next reset costs.
 * openConditions turns each target of an achievement into a line by way of noteOf and isMet.
 */
#include "app/config/campaign/RuinRules.h"

#include <algorithm>

#include "app/config/campaign/Yiji_Refresh.h"
#include "app/config/town/Achievement.h"

namespace game {

namespace {

bool isMet(const TaskTarget& target, int64_t currentStage, int leaderLevel) {
    // The current stage is itself not yet passed, hence the strict comparison: a target of stage 5
    // is met from 6 on. A target of an unknown type is never met and keeps the ruin closed.
    if (target.type == "stage") return currentStage > target.id;
    if (target.type == "rolelevel") return leaderLevel >= target.num;
    return false;
}

/// The first note is about a stage and the second about a level; a single one serves both.
TextId noteOf(const AchievementRow& row, const TaskTarget& target) {
    if (row.Note.empty()) return {};
    if (target.type == "stage") return row.Note.front();
    return target.type == "rolelevel" ? row.Note[row.Note.size() > 1 ? 1 : 0] : TextId();
}

}  // namespace

OpenConditions openConditions(const Tables& tables, int64_t achievement, int64_t currentStage,
                              int leaderLevel) {
    OpenConditions result;
    const AchievementRow* row = tables.find<AchievementRow>(achievement);
    if (!row || row->Ach_Type != AchievementType::CONDITION) return result;
    for (const TaskTarget& target : row->Para)
        result.lines.push_back({noteOf(*row, target), isMet(target, currentStage, leaderLevel)});
    // A condition without targets has no lines and counts as open.
    result.open = std::all_of(result.lines.begin(), result.lines.end(),
                              [](const OpenConditions::Line& line) { return line.met; });
    return result;
}

std::optional<int> ruinResetPrice(const Tables& tables, int resetsToday) {
    // Rows are numbered by reset from 1, so after two resets the third row has the price.
    const auto* row = tables.find<Yiji_RefreshRow>(resetsToday + 1);
    return row ? std::optional(row->Cost) : std::nullopt;
}

}  // namespace game
