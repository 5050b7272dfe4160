/*
 * Works out points, level progress and pictures for the achievement hall from its tables, keeping
 * no state.
 */
#include "app/config/town/AchievementRules.h"

#include "app/config/town/Ach_Project.h"

namespace game {

int achievementPoints(const Tables& tables, AchievementType type) {
    int points = 0;
    for (const AchievementRow* row :
         tables.all<AchievementRow>().having<&AchievementRow::Ach_Type>(type))
        points += row->Ach_Point;
    return points;
}

LevelProgress achievementProgress(const Tables& tables, int level, int score) {
    const Ach_ProjectRow* row = tables.find<Ach_ProjectRow>(level);
    // An unknown level and the last one both show a full bar.
    if (!row || row->Next_Exp == 0) return {100, 100};
    const Ach_ProjectRow* before = tables.find<Ach_ProjectRow>(level - 1);
    const int start = before ? before->Next_Exp : 0;
    // Next_Exp is a running total, so the level before is taken off: with totals 40 and 100, a
    // score of 70 gives 30 of 60.
    return {score - start, row->Next_Exp - start};
}

std::string achievementIcon(const AchievementRow& row) {
    const AchievementIcon& icon = row.Icon;
    const std::pair<const char*, int64_t> pictures[] = {
        {"Char/", icon.char_}, {"Achi/", icon.ach}, {"Skill/", icon.ski}, {"Item/", icon.equ}};
    // The first id that isn't 0 wins, in the order above.
    for (const auto& [folder, id] : pictures)
        if (id) return folder + std::to_string(id) + ".png";
    return "";
}

}  // namespace game
