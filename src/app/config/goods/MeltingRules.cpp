/*
 * Works out what melting gives back. meltReturn adds up all that went into the pieces, and
 * returnedAt then cuts such a list down to the chosen rate.
 */
#include "app/config/goods/MeltingRules.h"

#include <algorithm>

#include "app/config/Const.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/goods/ItemRules.h"
#include "app/config/goods/equip/EquipRules.h"

namespace game {

std::vector<ItemCount> returnedAt(const Tables& tables, std::vector<ItemCount> items,
                                  const ReturnRate& rate) {
    const std::vector<int64_t>& scrolls = tables.constants().EQUIP_REFINE_REEL_LIST;
    for (ItemCount& item : items)
        if (!std::ranges::count(scrolls, item.id))
            item.count = (item.count * rate.percent + 99) / 100;
    return items;
}

std::vector<ItemCount> meltReturn(const Tables& tables, const std::vector<GrownEquip>& pieces) {
    std::vector<ItemCount> result;
    int64_t coins = 0;
    for (const GrownEquip& piece : pieces) {
        const auto& row = tables.get<EquipRow>(piece.id);
        coins += row.Price;
        // Walks back through the stars the piece has passed. A piece at star 2, level 5 counts
        // levels 0 to 4 of star 2, then stars 1 and 0 up to their highest level, since it is taken
        // to have been full before each new star.
        for (int star = piece.star; star >= 0; --star) {
            const int levels =
                star == piece.star ? piece.level : getEquipMaxLv(tables, piece.id, star);
            for (int level = 0; level < levels; ++level)
                coins += strengthenCost(tables, row.Quality, row.Seat, star, level);
            const auto& growth = tables.get<Equip_GrowRow>(Equip_GrowRow::keyOf(piece.id, star));
            for (const ItemCount& material : growth.JingMaterial) addItem(result, material);
        }
    }
    // Added after the loop so that coins follow the materials; without pieces the list is a single
    // entry of 0 coins.
    addItem(result, {ITEM_COIN_ID, coins});
    return result;
}

int cardDust(const Tables& tables, int level) {
    const std::vector<StepValue>& drops = tables.constants().CARD_DROPS;
    const auto drop = std::ranges::find(drops, level, &StepValue::step);
    return drop == drops.end() ? 0 : drop->value;
}

}  // namespace game
