#pragma once

#include <functional>

#include "app/extension/mvc/Screen.h"
#include "app/model/ResourceSync.h"

/// What stories show, and the reward popup.
namespace game::event {

struct ShowRewardOptions {
    ResourceSummary reward;
    std::function<void()> callback;  ///< the player has seen them
};
inline constexpr Screen<ShowRewardOptions> SHOW_REWARD{"ShowReward"};

}  // namespace game::event
