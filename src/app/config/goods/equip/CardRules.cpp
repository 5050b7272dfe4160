/*
 * Derives a card's level limit, its level after eating another, its values at a level and the
 * cards a level takes, all from constants and tables.
 */
#include "app/config/goods/equip/CardRules.h"

#include <algorithm>
#include <cmath>

#include "app/config/Const.h"

namespace game {

namespace {

/// What a level multiplies a card's values by; 1 where there is no factor.
double levelFactor(const Tables& tables, int level) {
    const std::vector<double>& factors = tables.constants().CARD_LVL;
    // Entry 0 is never read, so level 0 keeps the base values.
    return level > 0 && level < std::ssize(factors) ? factors[size_t(level)] : 1;
}

}  // namespace

int getCardMaxLv(const Tables& tables, const CardRow& card) {
    for (const StepValue& limit : tables.constants().CARD_Limit)
        if (limit.step == card.Grade) return limit.value;
    return 10;
}

// The eaten card counts for one level itself: level 3 eating level 2 gives 6, and levels above the
// limit are lost.
int cardLevelAfter(const Tables& tables, const CardRow& card, int level, int eatenLevel) {
    return std::min(level + eatenLevel + 1, getCardMaxLv(tables, card));
}

std::vector<AttrAmount> cardAttributes(const Tables& tables, const CardRow& card, int level) {
    // A copy, so that the table's own values stay unscaled.
    std::vector<AttrAmount> attributes = card.Attri_Para;
    for (AttrAmount& attribute : attributes) attribute.value *= levelFactor(tables, level);
    return attributes;
}

int64_t cal_equip_card_attri(const Tables& tables, int level, double value) {
    return int64_t(std::floor(value * levelFactor(tables, level)));
}

std::optional<int> getCardStrengthenCost(const Tables& tables, int level) {
    const Table<Card_QiangRow>& costs = tables.all<Card_QiangRow>();
    // Rows are taken by position, level 1 being the first.
    if (level < 1 || size_t(level) > costs.size()) return {};
    return costs[size_t(level) - 1].CostNum;
}

}  // namespace game
