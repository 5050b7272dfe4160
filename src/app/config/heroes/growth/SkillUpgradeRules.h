#pragma once

#include <optional>

#include "app/config/battle/Skill.h"
#include "app/config/heroes/growth/Skill_Upgrade.h"
#include "app/config/table/Tables.h"

/// What raising a skill costs, and how far it can be raised.
namespace game {

/// The row of the step from this level to the next, or null.
const Skill_UpgradeRow* getSkillLvlCfg(const Tables& tables, int type, int level);
/// The last level of a curve without a gap, 0 when there is none.
int getSkillMaxLvl(const Tables& tables, int type);
/// Coins from this level to the next.
int64_t skillPrice(const Tables& tables, const UpgradeCost& cost, int level);
/// Coins that it took to reach this level; a rebirth gives them back.
int64_t skillCoinsSpent(const Tables& tables, const UpgradeCost& cost, int level);

/// Somebody holds the button: how many levels that buys.
struct SkillWish {
    int level = 1;                    ///< of the skill
    int characterLevel = 1;           ///< a skill never overtakes its owner
    int levels = 1;                   ///< wished for
    int64_t coins = 0;                ///< at hand
    std::optional<int64_t> material;  ///< at hand, for the skills of the rebirth
};
struct SkillPlan {
    enum Stop { NONE = 0, COINS = 1, CHARACTER = 2, TOP = 3, MATERIAL = 4 };
    int levels = 0;
    /// The price of these levels, and of the one that can't be had.
    int64_t coins = 0;
    int64_t material = 0;
    Stop stop = NONE;  ///< why not a single level can be had
};
SkillPlan planSkill(const Tables& tables, const UpgradeCost& cost, const SkillWish& wish);

}  // namespace game
