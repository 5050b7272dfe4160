#pragma once

#include "app/events/Channels.h"
#include "app/events/Event.h"

/// News of what the player has and wears, of the smelter and of summons.
namespace game {

// ---- What the player has

struct CardRecord;
struct EquipRecord;

/// Something came into the bag or has left it.
inline constexpr Event<> BAG_ITEM_CHANGED{"bag.item.Changed", channel::BAG};

/// A piece has changed, in the bag or on somebody.
struct EquipSynced {
    const EquipRecord& from;  ///< unused
    const EquipRecord& to;    ///< unused
};
inline constexpr Event<EquipSynced> GROW_EQUIP_SYNCED{"grow.equip.synced", channel::GROW};
inline constexpr Event<EquipSynced> GROW_PET_EQUIP_SYNCED{"grow.pet.equip.synced", channel::GROW};
inline constexpr Event<EquipSynced> GROW_LEADER_EQUIP_SYNCED{"grow.leader.equip.synced",
                                                             channel::GROW};

struct CardSynced {
    const CardRecord& from;  ///< unused
    const CardRecord& to;    ///< unused
};
inline constexpr Event<CardSynced> GROW_EQUIP_CARD_SYNCED{"grow.equip.card.synced", channel::GROW};

// ---- The smelter

/// Cards were melted into dust. Nobody listens.
inline constexpr Event<> SMELT_CARD_SUCCESS{"smelt.card.success", channel::GLOBAL};

// ---- Among the summon screens

/// A result screen has drawn again.
inline constexpr Event<> SUMMON_CHOU_AGAIN{"summon.chou.again", channel::SUMMON};
/// Something was bought in a score shop.
inline constexpr Event<> SUMMON_SHOP_ONBUY{"summon.shop.onbuy", channel::SUMMON};
/// The discount of the chest in front has begun, changed or ended.
inline constexpr Event<> SUMMON_DISCOUNT_CHANGE{"summon.discount.change", channel::SUMMON};

}  // namespace game
