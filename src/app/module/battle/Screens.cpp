#include "app/extension/mvc/Screens.h"

#include "app/module/battle/BattleController.h"

namespace game::battle {

const Screens screens{
    {.name = BATTLE,
     .path = "app.module.battle.BattleController",
     .layout = "View/Battle/BattleUI.csb",
     .kind = ScreenKind::SCENE,
     .make = screen<BattleController>},
};

}  // namespace game::battle
