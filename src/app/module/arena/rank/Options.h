#pragma once

#include "app/extension/mvc/Screen.h"
#include "app/services/arena/RankManager.h"

/// The leaderboards.
namespace game::rank {

struct RankOptions {
    RankingType tab = RankingType::POWER;  ///< or PETS, ACHIEVEMENTS, GUILDS, ARENA
};
inline constexpr Screen<RankOptions> RANK{"Rank"};

/// One place of a leaderboard, looked at closely.
struct EntryOptions {
    RankList::Entry data = {};
};
inline constexpr Screen<EntryOptions> ROLE_INFO_POP{"RoleInfoPop"};
inline constexpr Screen<EntryOptions> GROUP_INFO_POP{"GroupInfoPop"};
inline constexpr Screen<EntryOptions> PET_INFO{"PetInfo"};
inline constexpr Screen<EntryOptions> PVE_INFO{"PveInfo"};

}  // namespace game::rank
