#pragma once

#include <optional>

#include "app/config/goods/equip/Equip.h"
#include "app/model/RecordList.h"

namespace game {

/// Things of one kind in the bag.
struct ItemData {
    int64_t id = 0;
    int64_t num = 0;
    int flag = 0;  ///< as the server has given it with a gain
};

/// The things in the bag that stack.
class ItemListData {
public:
    RecordList<ItemData, &ItemData::id> list;

    /// Both post BAG_ITEM_CHANGED.
    void addItem(const ItemData& item);
    /// The server knows best how many are left.
    void costItem(const ItemData& item, std::optional<int64_t> left = {});

    const ItemData* getItem(int64_t id) const { return list.find(id); }
    /// How much the player has of whatever has an id: things, currencies, counters, cards and
    /// equipment in the bag.
    int64_t getItemNum(int64_t id) const;
    int64_t getStrengthenMaterialCount() const;  ///< unused
    /// Whether something in the bag turns into stamina.
    bool hasExchangePowerItem() const;
    /// Whether there is a fragment of a card, of one that fits a seat when one is given.
    bool hasCardFragment(std::optional<Seat> seat = {}) const;
};

}  // namespace game
