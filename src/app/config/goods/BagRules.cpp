#include "app/config/goods/BagRules.h"

#include <algorithm>

namespace game {

namespace {

constexpr int64_t NEVER_SOLD[] = {164010028, 164010029, 164010030, 167100028};

BagRule ruleOfKind(ItemKind kind) {
    using enum ItemKind;
    switch (kind) {
        case CONSUMABLE:
            return {BagTab::COST, 10, true, true};
        case PACKAGE:
            return {BagTab::COST, 10, false, true};
        case PET_CALL:
            return {BagTab::COST, 9, true, true};
        case CARD_FRAGMENT:
            return {BagTab::FRAG, 6, true, true};
        case EQUIP_FRAGMENT:
            return {BagTab::FRAG, 5, true, true};
        case PET_FRAGMENT:
            return {BagTab::FRAG, 4, true, true};
        case ERRAND:
            return {BagTab::TASK, 3};
        case MATERIAL:
            return {BagTab::ALL, 0, true, true};
        default:
            return {};
    }
}

}  // namespace

BagRule bagRuleOf(const ItemConfig& thing) {
    if (thing.equip) return {BagTab::EQUIP, 8};
    if (thing.card) return {BagTab::CARD, 7, true, true};
    if (!thing.item) return {};
    const BagRule rule = ruleOfKind(thing.item->KIND);
    if (std::ranges::count(NEVER_SOLD, thing.item->ID))
        return {rule.tab, rule.priority, false, true};
    return rule;
}

bool isInBagTab(const ItemConfig& thing, BagTab tab) {
    if (thing.item && thing.item->KIND == ItemKind::COUNTER) return false;
    if (thing.equip && thing.equip->Destiny_C != 0) return false;
    return tab == BagTab::ALL || tab == bagRuleOf(thing).tab;
}

int64_t bagSortKey(const ItemConfig& thing) {
    const int64_t second = thing.equip  ? 9 - int(thing.equip->Seat)
                           : thing.card ? thing.card->Quality
                                        : thing.quality();
    return bagRuleOf(thing).priority * 100'000 + second * 100 +
           (thing.equip ? thing.equip->Quality : 0);
}

}  // namespace game
