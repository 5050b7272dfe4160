/*
 * Registers the leaderboard and its four popups, tying each screen constant to a layout and to the
 * class that is built for it.
 */
#include "app/extension/mvc/Screens.h"

#include "app/module/arena/rank/EntryPops.h"
#include "app/module/arena/rank/Options.h"
#include "app/module/arena/rank/RankMainController.h"

namespace game::rank {

// The constants are the ones that RankCell::open passes to openUI, so a new popup there needs an
// entry here too. Paths and layouts are plain strings, which the compiler doesn't check.
const Screens screens{
    {.name = RANK,
     .path = "app.module.rank.RankMainController",
     .layout = "View/Rank/RankMain.csb",
     .fullScreen = true,
     .make = screen<RankMainController>},
    {.name = ROLE_INFO_POP,
     .path = "app.module.rank.RoleInfoPop",
     .layout = "View/Rank/RoleInfoPop.csb",
     .make = screen<RoleInfoPop>},
    {.name = GROUP_INFO_POP,
     .path = "app.module.rank.GroupInfoPop",
     .layout = "View/Rank/GroupInfoPop.csb",
     .make = screen<GroupInfoPop>},
    {.name = PET_INFO,
     .path = "app.module.rank.PetInfoPop",
     .layout = "View/Rank/PetInfoPop.csb",
     .make = screen<PetInfoPop>},
    {.name = PVE_INFO,
     .path = "app.module.rank.PveInfoPop",
     .layout = "View/Rank/PveInfoPop.csb",
     .make = screen<PveInfoPop>},
};

}  // namespace game::rank
