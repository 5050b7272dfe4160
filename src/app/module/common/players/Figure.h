#pragma once

#include "app/components/figures/Character.h"
#include "app/config/heroes/LeaderIds.h"

namespace game::common {

/// Somebody on his ring, with his feet at the holder's origin. Made at the first call and rebuilt
/// only for another look, so that a card of a list can call this whenever it is filled. He
/// takes no touches.
Character& figureIn(engine::Node& holder, CharacterLook look, int64_t standIn = PLAIN_LEADER);

}  // namespace game::common
