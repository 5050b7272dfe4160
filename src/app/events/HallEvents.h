#pragma once

#include <vector>

#include "app/events/Channels.h"
#include "app/events/Event.h"

/// News of the hall and its garden.
namespace game {

struct GardenEntry;

/// The hall draws its red points anew.
inline constexpr Event<> UPDATEA_HALL_POINT{"update.hall.point", channel::GLOBAL};
/// An achievement was claimed, and the records know it.
inline constexpr Event<> GET_ACHI_REWARD_RESP{"get.achi.reward.resp", channel::GLOBAL};

inline constexpr std::string_view GARDEN_CHANNEL = "garden";

struct GardenPets {
    const std::vector<GardenEntry>& list;
};
inline constexpr Event<GardenPets> ADD_GARDEN_PET{"add.garden.pet", GARDEN_CHANNEL};
/// Gifts were taken; these pets have the times of their next ones.
inline constexpr Event<GardenPets> GET_REWARD_GARDEN_PET{"get.reward.garden.pet", GARDEN_CHANNEL};

struct GardenLeaver {
    int64_t id = 0;
};
inline constexpr Event<GardenLeaver> REMOVE_GARDEN_PET{"remove.garden.pet", GARDEN_CHANNEL};

}  // namespace game
