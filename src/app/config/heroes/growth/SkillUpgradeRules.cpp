/*
 * Walks a skill's upgrade rows level by level to price one step, to add up the steps behind a
 * level, and to plan how many levels a request can buy. A missing row ends the curve and costs
 * nothing.
 */
#include "app/config/heroes/growth/SkillUpgradeRules.h"

namespace game {

const Skill_UpgradeRow* getSkillLvlCfg(const Tables& tables, int type, int level) {
    return tables.find<Skill_UpgradeRow>(Skill_UpgradeRow::keyOf(type, level));
}

int getSkillMaxLvl(const Tables& tables, int type) {
    int level = 0;
    while (getSkillLvlCfg(tables, type, level + 1)) ++level;
    return level;
}

int64_t skillPrice(const Tables& tables, const UpgradeCost& cost, int level) {
    const Skill_UpgradeRow* row = getSkillLvlCfg(tables, cost.type, level);
    return row ? row->Need_Amount * (cost.doubled ? 2 : 1) : 0;
}

int64_t skillCoinsSpent(const Tables& tables, const UpgradeCost& cost, int level) {
    int64_t coins = 0;
    for (int below = 1; below < level; ++below) coins += skillPrice(tables, cost, below);
    return coins;
}

SkillPlan planSkill(const Tables& tables, const UpgradeCost& cost, const SkillWish& wish) {
    // Rows 1 to top exist, so from level 1 on the unchecked row lookup below can't meet null.
    const int top = getSkillMaxLvl(tables, cost.type);
    SkillPlan plan;
    SkillPlan::Stop stop = SkillPlan::NONE;
    while (!stop && plan.levels < wish.levels) {
        const int level = wish.level + plan.levels;
        if (level >= top) {
            stop = SkillPlan::TOP;
            break;
        }
        plan.coins += skillPrice(tables, cost, level);
        if (wish.material)
            plan.material += getSkillLvlCfg(tables, cost.type, level)->Material.count;
        // The step is already in the sums when it is refused: with prices 100 and 120 and 150
        // coins at hand, one level is planned and coins ends at 220.
        if (level >= wish.characterLevel)
            stop = SkillPlan::CHARACTER;
        else if (plan.coins > wish.coins)
            stop = SkillPlan::COINS;
        else if (wish.material && plan.material > *wish.material)
            stop = SkillPlan::MATERIAL;
        else
            ++plan.levels;
    }
    // A plan cut short after at least one level keeps NONE.
    if (plan.levels == 0) plan.stop = stop;
    return plan;
}

}  // namespace game
