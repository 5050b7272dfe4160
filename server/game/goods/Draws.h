#pragma once

#include "proto/drawn.pb.h"
#include "server/game/Trade.h"

namespace server {

/// Gives what a summon has drawn, and says how the client shows it.
pb::Drawn giveDrawn(Role& role, Trade& trade, const game::ItemCount& thing);

}  // namespace server
