#pragma once

#include <optional>

#include "app/config/TimeSpans.h"
#include "app/config/arena/Team_Fight_Reward.h"
#include "app/config/table/Tables.h"

/// The seasons in which teams of three compete.
namespace game {

constexpr int COMPETITION_TEAM_SIZE = 3;
constexpr size_t LONGEST_TEAM_NAME = 7;  ///< in characters
constexpr int COMPETITION_TIERS = 6;
constexpr int COMPETITION_SKILLS = 2;        ///< of a team
constexpr int COMPETITION_APPLICATIONS = 5;  ///< that a player may have waiting
constexpr int COMPETITION_FIGHTS_A_DAY = 4;  ///< of each member
/// After a season's beginning no team can enter it for so long.
constexpr int64_t COMPETITION_ENTRY_DELAY = 12 * HOUR;

/// No two members of a team may. A character without a row has no job.
bool haveSameJob(const Tables& tables, int64_t character, int64_t other);

struct FightPoints {
    int win = 0;
    int loss = 0;  // points that a defeat costs; below 0 it brings some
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
