#pragma once

#include "app/events/Channels.h"
#include "app/events/Event.h"

/// News of the campaign and its ruins.
namespace game {

struct RuinRecord;
struct StageRecord;

struct StageSynced {
    const StageRecord& from;  ///< unused
    const StageRecord& to;    ///< unused
};
inline constexpr Event<StageSynced> PVE_STAGE_SYNCED{"pve.stage.synced", channel::PVE};
inline constexpr Event<StageSynced> PVE_RUIN_STAGE_SYNCED{"pve.ruin.stage.synced", channel::PVE};

/// The chest of a first victory was taken.
struct StageChestTaken {
    const StageRecord& stage;  ///< unused
};
inline constexpr Event<StageChestTaken> PVE_STAGE_CHEST_SYNCED{"pve.stage.chest.synced",
                                                               channel::PVE};
/// A star chest of an area was taken.
inline constexpr Event<> PVE_FORTRESS_CHEST_SYNCED{"pve.fortress.chest.synced", channel::PVE};

struct RuinRewarded {
    const RuinRecord& ruin;  ///< unused
};
inline constexpr Event<RuinRewarded> PVE_RUIN_REWARD{"pve.ruin.reward", channel::PVE};
/// The server has told anew of one ruin, or of all.
inline constexpr Event<> PVE_RUINS_SYNCED{"pve.ruins.synced", channel::PVE};

inline constexpr Event<> BATTLE_SWEEP_SUCCESS{"battle.sweep.success"};

}  // namespace game
