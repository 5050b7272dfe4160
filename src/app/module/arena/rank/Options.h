#pragma once

#include "app/extension/mvc/Screen.h"
#include "app/services/arena/RankManager.h"

/// The leaderboards.
namespace game::rank {

struct RankOptions {
    int index = 1;  ///< the tab: 1 power, 2 pets, 3 achievements, 4 guilds, 5 arena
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
