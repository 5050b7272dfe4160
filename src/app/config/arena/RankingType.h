#pragma once

namespace game {

/// All rankings, by the `type` with which "get.rank.list" asks for them. On the server each feature
/// fills its own (server/game/arena/Rankings.h); what the client keeps of them is in RankManager.
enum class RankingType {
    GUILDS = 1,
    POWER,
    STARS,  ///< of the campaign; no screen asks for it
    ACHIEVEMENTS,
    PETS,
    ARENA,
    DEVIL_TRIALS = 101,
    ACTIVITY_RECHARGES = 103,
    ACTIVITY_POWER,
};

}  // namespace game
