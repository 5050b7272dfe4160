#pragma once

#include <functional>
#include <optional>

#include "app/config/campaign/Stage.h"
#include "app/module/campaign/Options.h"

namespace game::campaign {

/// Passes a mastered stage several times without a fight, and shows what came of it. Posts
/// BATTLE_SWEEP_SUCCESS.
void sweep(int64_t stage, int times, PveSweepOptions shown = {}, std::function<void()> done = {});

/// What a sweep button wants.
struct SweepOrder {
    int runs = 1;  ///< as many of them as can be
    std::optional<SweepAim> task = {};
    std::function<void()> retry = {};  ///< the same button's action

    // In a ruin.
    std::optional<int> passesLeft = {};
    std::function<void()> noPassLeft = {};
};
/// Sweeps, or tells the player what stands in the way.
void trySweep(const StageRow& stage, SweepOrder order);

}  // namespace game::campaign
