#pragma once

#include "app/events/Event.h"

namespace game {

/// The record of the cat gates and the lab has changed.
inline constexpr Event<> EDEN_SYNCED{"eden.synced"};

}  // namespace game
