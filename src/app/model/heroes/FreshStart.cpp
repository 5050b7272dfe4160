/*
 * Adds up what a pet has swallowed and gives it back as one list of items. Quality starts the
 * list, then experience, skill coins and talent costs are added to it. The pet itself stays as it
 * is, so taking its growth away is up to the caller.
 */
#include "app/model/heroes/FreshStart.h"

#include <stdexcept>

#include "app/config/battle/Skill.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/goods/ItemRules.h"
#include "app/config/heroes/Character.h"
#include "app/config/heroes/growth/ExpRules.h"
#include "app/config/heroes/growth/QualityRules.h"
#include "app/config/heroes/growth/SkillUpgradeRules.h"
#include "app/config/heroes/growth/Talent.h"

namespace game {

std::vector<ItemCount> freshStartReturn(const Tables& tables, const CharacterRecord& pet) {
    const auto& row = tables.get<CharacterRow>(pet.id);
    std::vector<ItemCount> items =
        evolveSpent(tables, Grower::PET, row.Job_Type, row.Qualifications, pet.evolve);

    // The points within the current level count too: a pet at level 3 with 40 points gets 40 plus
    // the prices of levels 1 and 2.
    int64_t exp = pet.exp;
    // Each aptitude has its own block of 10000 keys: aptitude 13 at level 2 reads FIRST_KEY +
    // 130002.
    const int64_t curve = BaoBao_ExpRow::FIRST_KEY + row.Qualifications * 10000;
    for (int level = 1; level < pet.level; ++level)
        exp += tables.get<BaoBao_ExpRow>(curve + level).NEXT_LEVEL;
    if (exp > 0) addItem(items, {PET_EXP_ID, exp});

    for (const Learned& skill : pet.skill_list) {
        // The levels of a destiny weapon's skill were bought for the combo that it stands in for.
        const int64_t id = skill.id == pet.destiny ? row.Combo_Skill.id : skill.id;
        const UpgradeCost& cost = tables.get<SkillRow>(id).Cost_Type;
        // The step to level 5 is priced in the row of level 4, so that row must exist. At level 1
        // there is no step to price.
        if (cost.type && skill.level > 1 && !getSkillLvlCfg(tables, cost.type, skill.level - 1))
            throw std::out_of_range("Skill_Upgrade has no price for skill " + std::to_string(id));
        if (const int64_t coins = skillCoinsSpent(tables, cost, skill.level))
            addItem(items, {ITEM_COIN_ID, coins});
    }
    for (const Learned& talent : pet.talent_list) {
        // A talent's price is the same at each level, so 3 levels at 5 coins give back 15.
        const TalentPrice& price = tables.get<TalentRow>(talent.id).Upgrade_Need;
        addItem(items, {ITEM_COIN_ID, price.coins * talent.level});
        addItem(items, {ITEM_TALENT_ID, price.points * talent.level});
    }
    return items;
}

}  // namespace game
