#pragma once

#include <memory>

#include "app/module/heroes/team/LineUp.h"
#include "app/module/heroes/team/Options.h"

namespace game::team {

/// The line-up with which the screen opens: the player's heroes as they are now, or his competition
/// team, in the saved formation of the occasion.
std::unique_ptr<LineUp> lineUpFor(const TeamOptions& options);

}  // namespace game::team
