/*
 * Works out what a star costs against what is held, and what comes back from melted or reborn
 * things. The functions read the tables and their arguments and return amounts; taking or giving
 * them is left to the caller. rebirthReturn() gives the full cost, and returnedAt() cuts such a
 * list down to a rate.
 */
#include "app/model/goods/EquipPlans.h"

#include <algorithm>
#include <stdexcept>

#include "app/config/Const.h"
#include "app/config/battle/Skill.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/goods/ItemRules.h"
#include "app/config/heroes/Character.h"
#include "app/config/heroes/growth/ExpRules.h"
#include "app/config/heroes/growth/GrowthRules.h"
#include "app/config/heroes/growth/SkillUpgradeRules.h"
#include "app/config/heroes/growth/Talent.h"

namespace game {

StarBill starBill(const Tables& tables, const std::vector<ItemCount>& materials,
                  const Holdings& held) {
    const std::vector<ItemCount>& prices = tables.constants().EQUIP_STARUP_ITEM_TO_DIAMOND;
    StarBill bill;
    for (const auto& [id, needed] : materials) {
        // Capped at the need, so a surplus is never billed. With 10 needed, 7 held and a price of
        // 5, the bill lists 7 and adds 15 diamonds. A material of which none is held is still
        // listed, with 0.
        const int64_t has = std::min(held(id), needed);
        bill.items.push_back({id, has});
        if (has == needed) continue;
        const auto price = std::ranges::find(prices, id, &ItemCount::id);
        if (price == prices.end())
            bill.lacking.push_back(id);
        else
            bill.diamonds += (needed - has) * price->count;
    }
    return bill;
}

std::vector<ItemCount> returnedAt(const Tables& tables, std::vector<ItemCount> items,
                                  const ReturnRate& rate) {
    const std::vector<int64_t>& scrolls = tables.constants().EQUIP_REFINE_REEL_LIST;
    // Adding 99 before the division rounds up: at 80 percent, 7 become 659 / 100 = 6, while 10
    // become exactly 8.
    for (ItemCount& item : items)
        if (!std::ranges::count(scrolls, item.id))
            item.count = (item.count * rate.percent + 99) / 100;
    return items;
}

std::vector<ItemCount> rebirthReturn(const Tables& tables, const CharacterRecord& pet) {
    const auto& row = tables.get<CharacterRow>(pet.id);
    std::vector<ItemCount> items =
        evolveSpent(tables, Grower::PET, row.Job_Type, row.Qualifications, pet.evolve);

    int64_t exp = pet.exp;
    // Each qualification has its own span of 10000 keys: qualification 3 at level 2 reads
    // FIRST_KEY + 30002.
    const int64_t curve = BaoBao_ExpRow::FIRST_KEY + row.Qualifications * 10000;
    // The pet's own exp counts only towards its present level, so the levels below are added: at
    // level 4 those are rows 1, 2 and 3.
    for (int level = 1; level < pet.level; ++level)
        exp += tables.get<BaoBao_ExpRow>(curve + level).NEXT_LEVEL;
    if (exp > 0) addItem(items, {PET_EXP_ID, exp});

    for (const Learned& skill : pet.skill_list) {
        // The levels of a destiny weapon's skill were bought for the combo that it stands in for.
        const int64_t id = skill.id == pet.destiny ? row.Combo_Skill.id : skill.id;
        const UpgradeCost& cost = tables.get<SkillRow>(id).Cost_Type;
        // Looks for the row of the last step paid, which is row 4 for a skill at level 5. Level 1
        // has cost nothing and needs no row.
        if (cost.type && skill.level > 1 && !getSkillLvlCfg(tables, cost.type, skill.level - 1))
            throw std::out_of_range("Skill_Upgrade has no price for skill " + std::to_string(id));
        if (const int64_t coins = skillCoinsSpent(tables, cost, skill.level))
            addItem(items, {ITEM_COIN_ID, coins});
    }
    // A talent's price is the same for each level: 100 coins at level 3 give back 300.
    for (const Learned& talent : pet.talent_list) {
        const TalentPrice& price = tables.get<TalentRow>(talent.id).Upgrade_Need;
        addItem(items, {ITEM_COIN_ID, price.coins * talent.level});
        addItem(items, {ITEM_TALENT_ID, price.points * talent.level});
    }
    return items;
}

int cardDust(const Tables& tables, int level) {
    const std::vector<StepValue>& drops = tables.constants().CARD_DROPS;
    // The step must match exactly; with steps 2 and 4, level 3 gives 0.
    const auto drop = std::ranges::find(drops, level, &StepValue::step);
    return drop == drops.end() ? 0 : drop->value;
}

}  // namespace game
