#pragma once

#include "app/config/goods/Item.h"
#include "app/config/goods/Show_Box.h"
#include "app/config/goods/equip/Card.h"
#include "app/config/goods/equip/Equip.h"
#include "app/config/table/Tables.h"

namespace game {

/// Whatever an id in a reward, a price or a link stands for: an item, equipment or a card.
struct ItemConfig {
    const ItemRow* item = nullptr;
    const EquipRow* equip = nullptr;
    const CardRow* card = nullptr;

    explicit operator bool() const { return item || equip || card; }
    TextId name() const;
    TextId description() const;
    int quality() const;
    int price() const;
};
ItemConfig getItemConfig(const Tables& tables, int64_t id);

/// Adds to the same item's count where a list has it.
void addItem(std::vector<ItemCount>& list, const ItemCount& more);

/// What a box gives to a leader of a level, null for nothing.
const BoxBand* boxContents(const Show_BoxRow& box, int level);

struct BoxChoice {
    int index = 0;  ///< the server's name for it: its place among all choices, from 1
    const BoxBand* band = nullptr;
};
std::vector<BoxChoice> boxChoices(const Show_BoxRow& box, int level);

}  // namespace game
