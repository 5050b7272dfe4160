#pragma once

#include "app/events/Event.h"

/// News for the town.
namespace game {

/// Other pets follow the leader.
inline constexpr Event<> MAIN_CHANGE_FOLLOW_PETS{"main.change.follow.pets"};

}  // namespace game
