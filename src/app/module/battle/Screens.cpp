/*
 * Ties the names of the battle's screens to their layouts and to the controllers that run them.
 * The table is one constant at namespace scope, filled when the program's globals are initialised,
 * so no function here has to be called. An entry without a kind keeps the default of that field;
 * the battle itself is a scene and the talk is a staying screen.
 */
#include "app/extension/mvc/Screens.h"

#include "app/module/battle/BattleController.h"
#include "app/module/battle/results/DmgResultUIController.h"
#include "app/module/battle/results/ExpResultUIController.h"
#include "app/module/battle/results/GuildPvpResultUIController.h"
#include "app/module/battle/results/LoseUIController.h"
#include "app/module/battle/results/PvpWinUIController.h"
#include "app/module/battle/results/TalkUIController.h"
#include "app/module/battle/results/VictoryPopups.h"

namespace game::battle {

// The fields of an entry must keep the order name, path, layout, kind, make, since designated
// initialisers have to follow the order of declaration. The damage, world boss and guild PvE
// results share DmgResultUI.csb, so a change to that layout reaches three controllers. The paths
// leave out the folder "results" in which the headers lie, so they can't be derived from the
// includes.
const Screens screens{
    {.name = BATTLE,
     .path = "app.module.battle.BattleController",
     .layout = "View/Battle/BattleUI.csb",
     .kind = ScreenKind::SCENE,
     .make = screen<BattleController>},
    {.name = BATTLE_EXP_RESULT,
     .path = "app.module.battle.ExpResultUIController",
     .layout = "View/Battle/ExpResultUI.csb",
     .make = screen<ExpResultUIController>},
    {.name = BATTLE_LEVEL_UP,
     .path = "app.module.battle.LevelUpUIController",
     .layout = "View/Battle/LevelUpUI.csb",
     .make = screen<LevelUpUIController>},
    {.name = BATTLE_FIRST_REWARD,
     .path = "app.module.battle.FirstRewardUIController",
     .layout = "View/Battle/FirstRewardUI.csb",
     .make = screen<FirstRewardUIController>},
    {.name = BATTLE_LOSE,
     .path = "app.module.battle.LoseUIController",
     .layout = "View/Battle/LoseUI.csb",
     .make = screen<LoseUIController>},
    {.name = BATTLE_DMG_RESULT,
     .path = "app.module.battle.DmgResultUIController",
     .layout = "View/Battle/DmgResultUI.csb",
     .make = screen<DmgResultUIController>},
    {.name = BATTLE_WORLD_BOSS_RESULT,
     .path = "app.module.battle.WorldBossResultUIController",
     .layout = "View/Battle/DmgResultUI.csb",
     .make = screen<WorldBossResultUIController>},
    {.name = BATTLE_GUILD_PVE_RESULT,
     .path = "app.module.battle.GuildPveResultUIController",
     .layout = "View/Battle/DmgResultUI.csb",
     .make = screen<GuildPveResultUIController>},
    {.name = BATTLE_PVP_WIN,
     .path = "app.module.battle.PvpWinUIController",
     .layout = "View/Battle/PvpWinUI.csb",
     .make = screen<PvpWinUIController>},
    {.name = BATTLE_GUILD_PVP_RESULT,
     .path = "app.module.battle.GuildPvpResultUIController",
     .layout = "View/Battle/GuildPvpResultUI.csb",
     .make = screen<GuildPvpResultUIController>},
    {.name = BATTLE_TALK,
     .path = "app.module.battle.TalkUIController",
     .layout = "View/Battle/TalkUI.csb",
     .kind = ScreenKind::STAYING,
     .make = screen<TalkUIController>},
};

}  // namespace game::battle
