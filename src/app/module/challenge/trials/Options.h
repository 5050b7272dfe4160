/*
 * Keys for opening the devil trials' screens, each typed with the options its screen expects.
 * Screens.cpp in this folder registers the same keys, so a caller and its screen agree on the
 * argument type at compile time.
 */
#pragma once

#include <cstdint>

#include "app/extension/mvc/Screen.h"
#include "app/model/challenge/BossFight.h"

/// The devil trials.
namespace game::challenge {

inline constexpr Screen<> PVE_DEVIL_TRIALS_SELECT{"PveDevilTrialsSelect"};
inline constexpr Screen<> PVE_DEVIL_TRIALS_LEVEL{"PveDevilTrialsLevel"};
struct DevilTrialsOptions {
    int type = 1;  ///< the difficulty, 1 to 13
};
inline constexpr Screen<DevilTrialsOptions> PVE_DEVIL_TRIALS{"PveDevilTrials"};

struct TrialsRankOptions {
    struct Info {
        int64_t total_damage = 0;
    } info = {};  ///< the player's own
};
inline constexpr Screen<TrialsRankOptions> PVE_DEVIL_TRIALS_RANK{"PveDevilTrialsRank"};

struct TrialsRankInfoOptions {
    DamageRanking::Entry info;
    int rank = 0;
};
inline constexpr Screen<TrialsRankInfoOptions> PVE_DEVIL_TRIALS_RANK_INFO{"PveDevilTrialsRankInfo"};

// Holds the ranking by value, so the screen doesn't depend on the lifetime of the caller's copy.
struct TrialsRuleOptions {
    DamageRanking data;  ///< without one the player counts as unranked
};
inline constexpr Screen<TrialsRuleOptions> PVE_DEVIL_TRIALS_RULE{"PveDevilTrialsRule"};

}  // namespace game::challenge
