/*
 * Registers the fifteen screens of the team competition in one table. Each entry ties a screen
 * constant from Options.h to a path, a layout and a factory for the controller class. Code that
 * opens a screen therefore needs only the constant, as openMember does with
 * MAIN_EXTRA_COMPETITION, and this is the place where the constants and the classes meet. The
 * table is a namespace-scope object, built during static initialisation, so nothing here has to be
 * called.
 */
#include "app/extension/mvc/Screens.h"

#include "app/module/arena/competition/Options.h"
#include "app/module/arena/competition/joining/CheckCompetitionPop.h"
#include "app/module/arena/competition/joining/CreateCompetitionPop.h"
#include "app/module/arena/competition/joining/TeamCompetitionListUI.h"
#include "app/module/arena/competition/season/FightCompetitionUI.h"
#include "app/module/arena/competition/season/OverCompetitionUI.h"
#include "app/module/arena/competition/season/RankCompetitionUI.h"
#include "app/module/arena/competition/season/RecordCompetitionUI.h"
#include "app/module/arena/competition/season/RewardCompetitionUI.h"
#include "app/module/arena/competition/season/SpecialCompetitionPop.h"
#include "app/module/arena/competition/team/Invitations.h"
#include "app/module/arena/competition/team/MainApplyListUI.h"
#include "app/module/arena/competition/team/MainCompetitionUI.h"
#include "app/module/arena/competition/team/MainExtraCompetitionPop.h"
#include "app/module/arena/competition/team/SkillCompetition.h"

namespace game::competition {

// A new screen needs its constant in Options.h, the header of its class above and an entry here.
// The fields of an entry must keep this order, because C++ wants designated initialisers in the
// order of declaration. Nine entries set fullScreen and the other six leave it at its default; the
// class name is no guide, as ApplyFriendCompetitionPop sets it too. The paths are plain strings
// that don't follow the C++ folders. APPLY_LIST_COMPETITION and APPLY_FRIEND_COMPETITION share
// PlayerListUI.csb, so a node renamed in that layout affects both controllers.
const Screens screens{
    {.name = TEAM_LIST_COMPETITION,
     .path = "app.module.pvp2.TeamCompetitionListUI",
     .layout = "View/Pvp2UI/TeamListUI.csb",
     .fullScreen = true,
     .make = screen<TeamCompetitionListUI>},
    {.name = CREATE_COMPETITION,
     .path = "app.module.pvp2.CreateCompetitionPop",
     .layout = "View/Pvp2UI/CreatePop.csb",
     .make = screen<CreateCompetitionPop>},
    {.name = CHECK_COMPETITION,
     .path = "app.module.pvp2.CheckCompetitionPop",
     .layout = "View/Pvp2UI/CheckPop.csb",
     .make = screen<CheckCompetitionPop>},
    {.name = MAIN_COMPETITION,
     .path = "app.module.pvp2.MainCompetitionUI",
     .layout = "View/Pvp2UI/MainUI.csb",
     .fullScreen = true,
     .make = screen<MainCompetitionUI>},
    {.name = APPLY_LIST_COMPETITION,
     .path = "app.module.pvp2.MainApplyListUI",
     .layout = "View/Pvp2UI/PlayerListUI.csb",
     .fullScreen = true,
     .make = screen<MainApplyListUI>},
    {.name = TEAM_APPLY_COMPETITION,
     .path = "app.module.pvp2.TeamApplyCompetitionPop",
     .layout = "View/Pvp2UI/TeamApplyPop.csb",
     .make = screen<TeamApplyCompetitionPop>},
    {.name = APPLY_FRIEND_COMPETITION,
     .path = "app.module.pvp2.ApplyFriendCompetitionPop",
     .layout = "View/Pvp2UI/PlayerListUI.csb",
     .fullScreen = true,
     .make = screen<ApplyFriendCompetitionPop>},
    {.name = MAIN_EXTRA_COMPETITION,
     .path = "app.module.pvp2.MainExtraCompetitionPop",
     .layout = "View/Pvp2UI/MemberPop.csb",
     .make = screen<MainExtraCompetitionPop>},
    {.name = SKILL_COMPETITION,
     .path = "app.module.pvp2.SkillCompetitionPop",
     .layout = "View/Pvp2UI/SkillPop.csb",
     .make = screen<SkillCompetitionPop>},
    {.name = FIGHT_COMPETITION,
     .path = "app.module.pvp2.FightCompetitionUI",
     .layout = "View/Pvp2UI/FightUI.csb",
     .fullScreen = true,
     .make = screen<FightCompetitionUI>},
    {.name = SPECIAL_COMPETITION,
     .path = "app.module.pvp2.SpecialCompetitionPop",
     .layout = "View/Pvp2UI/SpecialPop.csb",
     .make = screen<SpecialCompetitionPop>},
    {.name = RANK_COMPETITION,
     .path = "app.module.pvp2.RankCompetitionUI",
     .layout = "View/Pvp2UI/RankUI.csb",
     .fullScreen = true,
     .make = screen<RankCompetitionUI>},
    {.name = RECORD_COMPETITION,
     .path = "app.module.pvp2.RecordCompetitionUI",
     .layout = "View/Pvp2UI/RecordUI.csb",
     .fullScreen = true,
     .make = screen<RecordCompetitionUI>},
    {.name = REWARD_COMPETITION,
     .path = "app.module.pvp2.RewardCompetitionUI",
     .layout = "View/Pvp2UI/RewardUI.csb",
     .fullScreen = true,
     .make = screen<RewardCompetitionUI>},
    {.name = OVER_COMPETITION,
     .path = "app.module.pvp2.OverCompetitionUI",
     .layout = "View/Pvp2UI/OverUI.csb",
     .fullScreen = true,
     .make = screen<OverCompetitionUI>},
};

}  // namespace game::competition
