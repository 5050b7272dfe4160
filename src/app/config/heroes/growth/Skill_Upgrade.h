#pragma once

#include "app/config/table/Values.h"

namespace game {

/// The price of one level of a skill.
struct Skill_UpgradeRow {
    static constexpr const char* TABLE = "Skill_Upgrade";

    static constexpr int64_t keyOf(int type, int level) { return 6600000 + 100 * level + type; }

    int64_t Index = 0;
    int64_t Need_Amount = 0;  ///< coins
    ItemCount Material;       ///< of the skills of the rebirth

    int Skill_Level = 0;  ///< unused
    int Type = 0;         ///< the kind of skill
    COLUMNS(Skill_UpgradeRow, Index, Need_Amount, Material, Skill_Level, Type)
};

}  // namespace game
