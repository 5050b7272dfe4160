/*
 * Decides by id and kind what may be sold, with isNeverSold as the exception that canSell checks
 * before the kind.
 */
#include "app/config/goods/SaleRules.h"

#include <algorithm>

namespace game {

bool isNeverSold(int64_t item) {
    constexpr int64_t ONLY_USED[] = {164010028, 164010029, 164010030, 167100028};
    return std::ranges::count(ONLY_USED, item) > 0;
}

bool canSell(const ItemConfig& thing) {
    if (thing.card) return true;
    if (!thing.item || isNeverSold(thing.item->ID)) return false;
    using enum ItemKind;
    constexpr ItemKind SOLD[] = {CONSUMABLE,    MATERIAL,       PET_CALL,
                                 CARD_FRAGMENT, EQUIP_FRAGMENT, PET_FRAGMENT};
    return std::ranges::count(SOLD, thing.item->KIND) > 0;
}

bool isForSale(const ItemConfig& thing) {
    // A card passes canSell but not this, as it has no item row.
    return thing.item && (thing.item->KIND == ItemKind::VALUABLE || canSell(thing));
}

}  // namespace game
