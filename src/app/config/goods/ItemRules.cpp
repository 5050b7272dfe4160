/*
 * Resolves an id to the row behind it and answers questions about boxes by level. getItemConfig
 * sets at most one pointer, and the getters of ItemConfig try them in the same order, falling back
 * to an empty text or 0 for an unknown id.
 */
#include "app/config/goods/ItemRules.h"

#include <algorithm>

namespace game {

TextId ItemConfig::name() const {
    return item ? item->NAME : equip ? equip->NAME_ID : card ? card->NAME_ID : TextId();
}

TextId ItemConfig::description() const {
    return item ? item->NOTE : equip ? equip->Description : card ? card->Description : TextId();
}

int ItemConfig::quality() const {
    return item ? item->GRADE : equip ? equip->Quality : card ? card->Grade : 0;
}

int ItemConfig::price() const {
    return item ? item->PRICE : equip ? equip->Price : card ? card->Price : 0;
}

ItemConfig getItemConfig(const Tables& tables, int64_t id) {
    ItemConfig config;
    config.item = tables.find<ItemRow>(id);
    // Each further table is searched only while nothing is found, so an id present in two of them
    // counts as the item first.
    if (!config) config.equip = tables.find<EquipRow>(id);
    if (!config) config.card = tables.find<CardRow>(id);
    return config;
}

void addItem(std::vector<ItemCount>& list, const ItemCount& more) {
    const auto same = std::find_if(list.begin(), list.end(),
                                   [&](const ItemCount& item) { return item.id == more.id; });
    if (same == list.end())
        list.push_back(more);
    else
        same->count += more.count;
}

const BoxBand* boxContents(const Show_BoxRow& box, int level) {
    // Where bands overlap, the first in the list wins.
    for (const BoxBand& band : box.Show_List)
        if (band.holds(level)) return &band;
    return nullptr;
}

std::vector<BoxChoice> boxChoices(const Show_BoxRow& box, int level) {
    std::vector<BoxChoice> choices;
    // The index counts skipped choices too: if only the first and third hold the level, they are
    // numbered 1 and 3.
    for (size_t i = 0; i < box.Open_List.size(); ++i)
        if (box.Open_List[i].holds(level)) choices.push_back({int(i) + 1, &box.Open_List[i]});
    return choices;
}

}  // namespace game
