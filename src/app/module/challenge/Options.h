#pragma once

#include "app/extension/mvc/Screen.h"

/// The challenge hub, the devil trials and the world boss.
namespace game::challenge {

inline constexpr Screen<> PVE_MENU{"PveMenu"};

inline constexpr Screen<> PVE_DEVIL_TRIALS_SELECT{"PveDevilTrialsSelect"};
inline constexpr Screen<> PVE_DEVIL_TRIALS_LEVEL{"PveDevilTrialsLevel"};
struct DevilTrialsOptions {
    int type = 1;  ///< the difficulty, 1 to 13
};
inline constexpr Screen<DevilTrialsOptions> PVE_DEVIL_TRIALS{"PveDevilTrials"};

inline constexpr Screen<> PVE_WORLD_BOSS{"PveWorldBoss"};

}  // namespace game::challenge
