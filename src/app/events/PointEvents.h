#pragma once

#include "app/events/Channels.h"
#include "app/events/Event.h"

namespace game {

/// Whoever shows red points asks `ixo.point` for them anew. At most once a frame.
inline constexpr Event<> UPDATE_POINT_DATA{"update.point.data", channel::GLOBAL};

}  // namespace game
