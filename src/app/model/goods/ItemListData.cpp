/*
 * Keeps the stacking things of the bag and answers how much the player has of an id. Gains and
 * costs change the list and then post BAG_ITEM_CHANGED, so listeners find the new amounts.
 * Questions about amounts go through getItemNum, which also looks into the role, the arena data,
 * the cards and the equipment.
 */
#include "app/model/goods/ItemListData.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/goods/Item.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/goods/equip/Card.h"
#include "app/config/table/Tables.h"
#include "app/events/EventManager.h"
#include "app/events/GoodsEvents.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/arena/PvpData.h"
#include "app/model/goods/CardListData.h"
#include "app/model/goods/EquipListData.h"
#include "engine/base/Log.h"

namespace game {

/// They turn into stamina.
constexpr int64_t STAMINA_ITEMS[] = {164010024, 164010023, 164010022};

void ItemListData::addItem(const ItemData& item) {
    // add() fails when the id is already in the list; then just the number grows, and the held
    // flag stays as it was.
    if (!list.add(item)) list.edit(item.id)->num += item.num;
    ixo.evt->post(BAG_ITEM_CHANGED);
}

void ItemListData::costItem(const ItemData& item, std::optional<int64_t> left) {
    ItemData* held = list.edit(item.id);
    // A cost for something not in the bag changes nothing and posts nothing.
    if (!held) return;
    // A given left wins over the subtraction: of 10 held with a cost of 3, a left of 8 gives 8,
    // and no left gives 7.
    held->num = left.value_or(held->num - item.num);
    if (held->num <= 0) list.remove(item.id);
    ixo.evt->post(BAG_ITEM_CHANGED);
}

int64_t ItemListData::getItemNum(int64_t id) const {
    const UserInfoCache& player = *ixo.user;
    // These amounts live in the role or the arena data, so the bag's list isn't asked about them.
    switch (id) {
        case ITEM_COIN_ID:
            return player.role.zcoin;
        case ITEM_DIAMOND_ID:
            return player.role.diamond;
        case PET_EXP_ID:
            return player.role.pet_exp_pool;
        case ITEM_PHYPOWER_ID:
            return player.role.phypower.val;
        case ITEM_TALENT_ID:
            return player.role.talent_val;
        case ITEM_PVPBADGE_ID:
            return player.pvp.ladderData.badge;
    }
    // The first store that has the id answers, and the amounts aren't added up. Equipment comes
    // last and so also answers for ids that nobody knows.
    if (const ItemData* item = getItem(id)) return item->num;
    if (const int cards = player.cards.getCardNum(id)) return cards;
    return player.equips.getEquipNum(id);
}

int64_t ItemListData::getStrengthenMaterialCount() const { return getItemNum(ITEM_STRENGTHEN_ID); }

bool ItemListData::hasExchangePowerItem() const {
    return std::any_of(std::begin(STAMINA_ITEMS), std::end(STAMINA_ITEMS),
                       [this](int64_t id) { return getItemNum(id) > 0; });
}

bool ItemListData::hasCardFragment(std::optional<Seat> seat) const {
    return std::any_of(list.begin(), list.end(), [&](const ItemData& held) {
        const ItemRow* item = ixo.data->find<ItemRow>(held.id);
        if (!item || item->KIND != ItemKind::CARD_FRAGMENT) return false;
        if (!seat) return true;
        // The fragment's C_ID leads to its card, whose seats decide. A card without a row is
        // logged and doesn't match, but the search goes on with the next thing held.
        const CardRow* card = ixo.data->find<CardRow>(item->C_ID);
        if (!card) engine::logOnce("items", std::to_string(item->C_ID) + " not found.");
        return card && std::count(card->Seat.begin(), card->Seat.end(), *seat) > 0;
    });
}

}  // namespace game
