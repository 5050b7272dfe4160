#pragma once

#include "app/events/Channels.h"
#include "app/events/Event.h"

/// News of what the player has, and of what is worn.
namespace game {

struct CardRecord;
struct EquipRecord;

/// Something came into the bag or has left it.
inline constexpr Event<> BAG_ITEM_CHANGED{"bag.item.Changed", channel::BAG};

/// A piece has changed, in the bag or on somebody.
struct EquipSynced {
    const EquipRecord& from;
    const EquipRecord& to;
};
inline constexpr Event<EquipSynced> GROW_EQUIP_SYNCED{"grow.equip.synced", channel::GROW};
inline constexpr Event<EquipSynced> GROW_PET_EQUIP_SYNCED{"grow.pet.equip.synced", channel::GROW};
inline constexpr Event<EquipSynced> GROW_LEADER_EQUIP_SYNCED{"grow.leader.equip.synced",
                                                             channel::GROW};

struct CardSynced {
    const CardRecord& from;
    const CardRecord& to;
};
inline constexpr Event<CardSynced> GROW_EQUIP_CARD_SYNCED{"grow.equip.card.synced", channel::GROW};

}  // namespace game
