#pragma once

#include <functional>

#include "app/module/campaign/Options.h"

namespace game::campaign {

/// Passes a mastered stage several times without a fight, and shows what came of it. Posts
/// BATTLE_SWEEP_SUCCESS.
void sweep(int64_t stage, int times, PveSweepOptions shown = {}, std::function<void()> done = {});

}  // namespace game::campaign
