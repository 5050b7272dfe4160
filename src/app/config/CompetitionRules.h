#pragma once

#include <optional>

#include "app/config/Tables.h"
#include "app/config/Team_Fight_Reward.h"

/// The seasons in which teams of three compete.
namespace game {

struct FightPoints {
    int win = 0;
    int loss = 0;  // above 0 it is won even so
    bool operator==(const FightPoints&) const = default;
};
/// What a fight between teams of two tiers (1 to 6) is worth.
FightPoints teamFightPoints(const Tables& tables, int ownTier, int opponentTier);

/// The points that lead to the next tier; nothing when no points do.
std::optional<int> nextTierPoints(const Tables& tables, int tier);

enum class TeamRewardState { SHOWN, LOCKED, CLAIMABLE, CLAIMED };
/// The progress and what is claimed already, both in tiers or in fights as the reward counts.
TeamRewardState teamRewardState(const Team_Fight_RewardRow& reward, int progress, int claimed);

}  // namespace game
