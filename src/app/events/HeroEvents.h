#pragma once

#include <cstdint>

#include "app/events/Channels.h"
#include "app/events/Event.h"

/// News for the panels and lists of heroes and pets.
namespace game {

/// The guild's artifacts or the heirlooms were left; looks and attributes may have changed.
inline constexpr Event<> ARTIFACTLISTUI_ONEXIT{"artifactlistui.onexit", channel::GLOBAL};

/// A pet was made from its chips.
struct MergedPet {
    int64_t rid = 0;
};
inline constexpr Event<MergedPet> MERGE_PET_RESP{"merge.pet.resp", "pet"};

}  // namespace game
