#pragma once

#include <optional>
#include <string>

#include "app/events/Channels.h"
#include "app/events/Event.h"

/// Among the screens of the arena.
namespace game {

/// Red points are to be worked out anew: the hub's, and those of the ladder's two kinds of reward.
inline constexpr Event<> PVP_POINT_LADDER{"pvp_point_ladder", channel::PVP};
inline constexpr Event<> PVP_POINT_SCORE{"pvp_point_score", channel::PVP};
inline constexpr Event<> PVP_POINT_RANK{"pvp_point_rank", channel::PVP};

struct CupReplay {
    int64_t battle_id = 0;
    std::optional<int> round = {};  ///< of the finals, from 0
};
inline constexpr Event<CupReplay> PVP_CUP_RCD{"pvp_cup_rcd", channel::PVP};
/// With the name of the picture.
inline constexpr Event<std::string> PVP_CUP_TITLE{"pvp_cup_title", channel::PVP};

}  // namespace game
