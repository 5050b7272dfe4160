#include "app/config/goods/equip/CardRules.h"

#include <algorithm>
#include <cmath>

#include "app/config/Const.h"

namespace game {

int getCardMaxLv(const Tables& tables, const CardRow& card) {
    for (const StepValue& limit : tables.constants().CARD_Limit)
        if (limit.step == card.Grade) return limit.value;
    return 10;
}

int cardLevelAfter(const Tables& tables, const CardRow& card, int level, int eatenLevel) {
    return std::min(level + eatenLevel + 1, getCardMaxLv(tables, card));
}

std::vector<AttrAmount> cardAttributes(const Tables& tables, const CardRow& card, int level) {
    std::vector<AttrAmount> attributes = card.Attri_Para;
    const std::vector<double>& factors = tables.constants().CARD_LVL;
    if (level > 0 && size_t(level) < factors.size())
        for (AttrAmount& attribute : attributes) attribute.value *= factors[size_t(level)];
    return attributes;
}

int64_t cal_equip_card_attri(const Tables& tables, int level, double value) {
    const std::vector<double>& factors = tables.constants().CARD_LVL;
    const double factor = level > 0 && level < std::ssize(factors) ? factors[size_t(level)] : 1;
    return int64_t(std::floor(value * factor));
}

std::optional<int> getCardStrengthenCost(const Tables& tables, int level) {
    const Table<Card_QiangRow>& costs = tables.all<Card_QiangRow>();
    if (level < 1 || size_t(level) > costs.size()) return {};
    return costs[size_t(level) - 1].CostNum;
}

}  // namespace game
