#pragma once

#include <cstdint>

namespace engine {
class Node;
}

namespace game::challenge {

/// Puts all of a character's card into a holder, in place of what was there; 0 empties it.
void showBossCard(engine::Node& holder, int64_t character);

}  // namespace game::challenge
