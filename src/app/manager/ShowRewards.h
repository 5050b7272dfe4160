#pragma once

#include <functional>

#include "app/model/ResourceSync.h"

namespace game {

/// Of "ShowReward", which shows gains one by one.
struct ShowRewardOptions {
    ResourceSummary reward;
    std::function<void()> callback;  ///< the player has seen them
};

/// Shows what a reply has given, if there is anything to show:
///
///     showRewards(syncGeneral(resp.rsync()));
void showRewards(const ResourceSummary& summary, std::function<void()> seen = {});

}  // namespace game
