#pragma once

#include <string>

#include "app/config/arena/Team_Fight_Reward.h"
#include "app/extension/mvc/Screen.h"
#include "app/model/arena/CompetitionTeam.h"

/// The team competition.
namespace game::competition {

// ---- Without a team

struct TeamListOptions {
    std::string searchid = {};  ///< a team to look for
};
inline constexpr Screen<TeamListOptions> TEAM_LIST_COMPETITION{"TeamListCompetition"};
inline constexpr Screen<> CREATE_COMPETITION{"CreateCompetition"};
/// The invitations that the player has got.
inline constexpr Screen<> CHECK_COMPETITION{"CheckCompetition"};

// ---- The own team, outside a season

inline constexpr Screen<> MAIN_COMPETITION{"MainCompetition"};
inline constexpr Screen<> APPLY_LIST_COMPETITION{"ApplyListCompetition"};
/// The ways to fill an empty place.
inline constexpr Screen<> TEAM_APPLY_COMPETITION{"TeamApplyCompetition"};

/// Players to invite.
struct InviteOptions {
    enum Whom { FRIENDS = 1, GUILD_MATES };
    Whom tp = FRIENDS;
};
inline constexpr Screen<InviteOptions> APPLY_FRIEND_COMPETITION{"ApplyFriendCompetition"};

struct MemberOptions {
    CompetitionMember tag = {};
};
inline constexpr Screen<MemberOptions> MAIN_EXTRA_COMPETITION{"MainExtraCompetition"};

struct SkillOptions {
    int64_t id = 0;  ///< the skill to replace; 0 for an empty slot
};
inline constexpr Screen<SkillOptions> SKILL_COMPETITION{"SkillCompetition"};

// ---- The season

inline constexpr Screen<> FIGHT_COMPETITION{"FightCompetition"};
inline constexpr Screen<> RANK_COMPETITION{"RankCompetition"};
inline constexpr Screen<> RECORD_COMPETITION{"RecordCompetition"};

struct RewardOptions {
    TeamRewardKind tab = TeamRewardKind::FIGHTS;
};
inline constexpr Screen<RewardOptions> REWARD_COMPETITION{"RewardCompetition"};
inline constexpr Screen<> OVER_COMPETITION{"OverCompetition"};

/// The team has changed its tier.
struct TierChangeOptions {
    int pre = 0;
    int cur = 0;
};
inline constexpr Screen<TierChangeOptions> SPECIAL_COMPETITION{"SpecialCompetition"};

}  // namespace game::competition
