#pragma once

#include "app/extension/mvc/Screen.h"

/// The marriage screens.
namespace game::marriage {

inline constexpr Screen<> MARRIAGE_MAIN{"MarriageMain"};
inline constexpr Screen<> MARRIAGE_NOTIFY{"MarriageNotify"};
inline constexpr Screen<> MARRIAGE_RING_BUY{"MarriageRingBuy"};

// Both show the room that the player is in, `ixo.user->marriage.room`.
inline constexpr Screen<> MARRIAGE_CHURCH{"MarriageChurch"};
inline constexpr Screen<> MARRIAGE_BOSS{"MarriageBoss"};

}  // namespace game::marriage
