#pragma once

#include <vector>

#include "app/model/arena/PvpData.h"

namespace game::pvp {

/// The ladder's targets as their cards stand.
struct Strip {
    std::vector<PvpData::Target> targets;
    int lastInSight = 0;  ///< the card, from 1, that ends at the right edge at first
};

/// By rank, but for a special robot, which stands a little before the rank nearest to the player's.
Strip arrangeTargets(std::vector<PvpData::Target> targets, int ownRank);

}  // namespace game::pvp
