#pragma once

#include <cstdint>

namespace server {

class Role;

/// When the next guide may begin.
enum class Moment {
    TOWN = 1,   ///< the player is in town, and no story holds him there
    MAP = 2,    ///< he has won a stage, and comes back to the campaign map
    AFTER = 4,  ///< another guide has just ended, wherever that was
};

/// The guide of which the role has most need now, or 0.
int64_t nextGuide(Role& role, Moment moment);
/// False once the player has done by himself what a guide was to show.
bool isStillDue(Role& role, int64_t guide);

}  // namespace server
