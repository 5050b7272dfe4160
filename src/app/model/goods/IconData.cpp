/*
 * Maps each kind of goods, hero or player record to the one IconData that icons read. Each
 * overload fills the fields its record can answer for and leaves the other optionals absent, which
 * keeps their marks off the icon. No state is kept.
 */
#include "app/model/goods/IconData.h"

#include "app/config/goods/ItemIds.h"
#include "app/model/RoleSnapshot.h"
#include "app/model/goods/CardListData.h"
#include "app/model/goods/ItemListData.h"
#include "app/model/goods/RewardEntry.h"
#include "app/model/heroes/CharacterRecord.h"

namespace game {

IconData iconOf(const ItemCount& item) { return {.id = item.id, .num = item.count}; }

IconData iconOf(const ItemData& item) { return {.id = item.id, .num = item.num}; }

IconData iconOf(const RewardEntry& reward) {
    // Coins, diamonds and stamina are told by the type alone: the entry's id is ignored and the
    // icon gets that of the matching item.
    switch (reward.type) {
        case ShowItemType::ZCOIN:
            return {.id = ITEM_COIN_ID, .num = reward.num};
        case ShowItemType::DIAMOND:
            return {.id = ITEM_DIAMOND_ID, .num = reward.num};
        case ShowItemType::PHYPOWER:
            return {.id = ITEM_PHYPOWER_ID, .num = reward.num};
        case ShowItemType::EQUIP:
            // A piece counts as one, whatever num the entry has; its guid tells it from others
            // with the same id.
            return {.id = reward.id, .num = 1, .guid = reward.guid};
        case ShowItemType::PET:
            // The level is set to 1 here, since the entry's own level isn't read.
            return {.id = reward.id, .level = 1, .star = reward.star};
        default:
            return {.id = reward.id, .num = reward.num};
    }
}

IconData iconOf(const EquipRecord& equip) {
    return {.id = equip.id,
            .level = equip.level,
            .star = equip.star,
            .guid = equip.guid,
            .bless_level = equip.bless_level};
}

IconData iconOf(const CardRecord& card) {
    return {.id = card.id, .level = card.level, .guid = card.guid};
}

IconData iconOf(const CharacterRecord& character) {
    return {.id = character.id,
            .level = character.totalLv(),
            .star = character.star,
            .qua = character.evolve};
}

IconData iconOf(const RoleSnapshot& player) {
    IconData icon = iconOf(briefOf({}, player));
    // The overload for a brief leaves the star absent, so it is added afterwards.
    icon.star = player.star;
    return icon;
}

IconData iconOf(const PlayerBrief& player) {
    return {.id = player.image, .level = player.totalLv(), .qua = player.evolve};
}

}  // namespace game
