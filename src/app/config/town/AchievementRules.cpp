#include "app/config/town/AchievementRules.h"

#include <algorithm>

#include "app/config/town/Ach_Project.h"

namespace game {

namespace {

bool isMet(const TaskTarget& target, int64_t currentStage, int leaderLevel) {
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
    result.open = std::all_of(result.lines.begin(), result.lines.end(),
                              [](const OpenConditions::Line& line) { return line.met; });
    return result;
}

int achievementPoints(const Tables& tables, AchievementType type) {
    int points = 0;
    for (const AchievementRow* row :
         tables.all<AchievementRow>().having<&AchievementRow::Ach_Type>(type))
        points += row->Ach_Point;
    return points;
}

LevelProgress achievementProgress(const Tables& tables, int level, int score) {
    const Ach_ProjectRow* row = tables.find<Ach_ProjectRow>(level);
    if (!row || row->Next_Exp == 0) return {100, 100};
    const Ach_ProjectRow* before = tables.find<Ach_ProjectRow>(level - 1);
    const int start = before ? before->Next_Exp : 0;
    return {score - start, row->Next_Exp - start};
}

std::string achievementIcon(const AchievementRow& row) {
    const AchievementIcon& icon = row.Icon;
    const std::pair<const char*, int64_t> pictures[] = {
        {"Char/", icon.char_}, {"Achi/", icon.ach}, {"Skill/", icon.ski}, {"Item/", icon.equ}};
    for (const auto& [folder, id] : pictures)
        if (id) return folder + std::to_string(id) + ".png";
    return "";
}

}  // namespace game
