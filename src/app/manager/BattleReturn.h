#pragma once

#include <cstdint>

namespace game {

/// Where the player goes after a battle of the campaign: to the screen from which he had come
/// looking for an item, or else to the map.
struct BattleReturn {
    enum Type { NONE = 0, FOSTER = 4, PET_FOSTER = 5, TASK = 6 };
    Type tp = NONE;
    int64_t rid = 0;  ///< the pet
};

}  // namespace game
