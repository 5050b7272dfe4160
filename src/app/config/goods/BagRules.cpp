/*
 * Sorts things into the bag's tabs and gives them their order there. bagRuleOf takes equipment
 * first, then cards, then items by their kind, and the other two functions build on its answer. A
 * thing that is none of these gets the default rule: no tab beside ALL, priority 0, no use.
 */
#include "app/config/goods/BagRules.h"

#include "app/config/goods/SaleRules.h"

namespace game {

namespace {

BagRule ruleOfKind(ItemKind kind) {
    using enum ItemKind;
    switch (kind) {
        case CONSUMABLE:
        case PACKAGE:
            return {BagTab::COST, 10, true};
        case PET_CALL:
            return {BagTab::COST, 9, true};
        case CARD_FRAGMENT:
            return {BagTab::FRAG, 6, true};
        case EQUIP_FRAGMENT:
            return {BagTab::FRAG, 5, true};
        case PET_FRAGMENT:
            return {BagTab::FRAG, 4, true};
        case ERRAND:
            return {BagTab::TASK, 3};
        case MATERIAL:
            return {BagTab::ALL, 0, true};
        default:
            return {};
    }
}

}  // namespace

BagRule bagRuleOf(const ItemConfig& thing) {
    if (thing.equip) return {BagTab::EQUIP, 8};
    if (thing.card) return {BagTab::CARD, 7, true};
    if (!thing.item) return {};
    BagRule rule = ruleOfKind(thing.item->KIND);
    // Overrides the kind's rule: these ids cannot be sold, so the bag lets them be used even where
    // their kind does not.
    if (isNeverSold(thing.item->ID)) rule.use = true;
    return rule;
}

bool isInBagTab(const ItemConfig& thing, BagTab tab) {
    if (thing.item && thing.item->KIND == ItemKind::COUNTER) return false;
    if (thing.equip && thing.equip->Destiny_C != 0) return false;
    return tab == BagTab::ALL || tab == bagRuleOf(thing).tab;
}

int64_t bagSortKey(const ItemConfig& thing) {
    // Equipment in seat 1 of quality 5 gets 8 * 100000 + (9 - 1) * 100 + 5 = 800805, so lower
    // seats come first and quality only decides within a seat.
    const int64_t second = thing.equip  ? 9 - int(thing.equip->Seat)
                           : thing.card ? thing.card->Quality
                                        : thing.quality();
    return bagRuleOf(thing).priority * 100'000 + second * 100 +
           (thing.equip ? thing.equip->Quality : 0);
}

}  // namespace game
