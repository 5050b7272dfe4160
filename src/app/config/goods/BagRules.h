#pragma once

#include "app/config/goods/ItemRules.h"

/// Where things lie in the bag, and whether they can be used there. SaleRules says what can be
/// sold.
namespace game {

/// In the order of the bag's tabs, from 1.
enum class BagTab { ALL = 1, COST, EQUIP, CARD, FRAG, TASK };

struct BagRule {
    BagTab tab = BagTab::ALL;  ///< beside ALL
    int priority = 0;          ///< the higher, the earlier in the list
    bool use = false;
};
BagRule bagRuleOf(const ItemConfig& thing);

/// Counters and destiny weapons lie in no tab.
bool isInBagTab(const ItemConfig& thing, BagTab tab);
/// The larger, the earlier in the list.
int64_t bagSortKey(const ItemConfig& thing);

/// A chest of weapons, one for each job.
constexpr bool isWeaponChest(int64_t item) { return item >= 164010058 && item <= 164010060; }
constexpr int64_t MOST_USED_AT_ONCE = 99;
constexpr int64_t mostUsedAtOnce(int64_t item) {
    return isWeaponChest(item) ? 24 : MOST_USED_AT_ONCE;
}

}  // namespace game
