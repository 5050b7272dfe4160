#pragma once

#include <vector>

#include "app/config/town/Task.h"

namespace game {

/// The six buildings of the achievement hall, and the conditions that open ruins.
enum class AchievementType { CONDITION = 0, GROWTH, EQUIPMENT, BATTLE, ARENA, CHALLENGE, LIFE };

/// The picture of an achievement: that of a character, a skill or an equipment, or one of its own.
struct AchievementIcon {
    int64_t char_ = 0;
    int64_t ach = 0;
    int64_t ski = 0;
    int64_t equ = 0;
    template <class Fields>
    static void fields(Fields& visit) {
        visit("char", &AchievementIcon::char_)("ach", &AchievementIcon::ach)(
            "ski", &AchievementIcon::ski)("equ", &AchievementIcon::equ);
    }
};

/// Something to be proud of, or what has to be done before a ruin opens.
struct AchievementRow {
    static constexpr const char* TABLE = "Achievement";
    int64_t ID = 0;
    AchievementType Ach_Type = AchievementType::CONDITION;
    TextId Ach_Name;
    TextId Ach_Dsr;
    int Ach_Point = 0;
    TaskTargets Para;
    std::vector<TextId> Note;  ///< of a condition: one line for each of its targets
    std::vector<ItemCount> Reward;
    AchievementIcon Icon;
    int64_t Fro_Ach = 0;  ///< the one before it in its chain
    int64_t Fol_Ach = 0;
    int Process_Dsc = 1;  ///< unused
    int Version = 1;      ///< unused
    COLUMNS(AchievementRow, ID, Ach_Type, Ach_Name, Ach_Dsr, Ach_Point, Para, Note, Reward, Icon,
            Fro_Ach, Fol_Ach, Process_Dsc, Version)
};

}  // namespace game
