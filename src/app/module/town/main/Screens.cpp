/*
 * Describes the town's screens as a table in which each record ties a screen name to its path and,
 * where they apply, to a layout, a kind and a maker for its controller.
 */
#include "app/extension/mvc/Screens.h"

#include "app/module/town/main/DreamController.h"
#include "app/module/town/main/MainController.h"
#include "app/module/town/main/MainEntranceController.h"
#include "app/module/town/main/MainPetListController.h"
#include "app/module/town/main/MainStoryController.h"
#include "app/module/town/main/Options.h"

namespace game::town {

// Fields that a record leaves out keep their defaults: MAIN names no layout, MAIN_PET_LIST no
// kind, and MAIN_EMPTY has no maker but is marked fresh. The designators must stay in the order in
// which the fields are declared, or this won't compile.
const Screens screens{
    {.name = MAIN,
     .path = "app.module.main.MainController",
     .kind = ScreenKind::SCENE,
     .make = screen<MainController>},
    {.name = MAIN_EMPTY,
     .path = "app.module.main.MainEmptyController",
     .kind = ScreenKind::SCENE,
     .fresh = true},
    {.name = DREAM,
     .path = "app.module.main.DreamController",
     .layout = "View/Main/DreamUI.csb",
     .kind = ScreenKind::SCENE,
     .make = screen<DreamController>},
    {.name = MAIN_STORY,
     .path = "app.module.main.MainStoryController",
     .layout = "View/Main/StoryUI.csb",
     .kind = ScreenKind::STAYING,
     .make = screen<MainStoryController>},
    {.name = MAIN_ENTRANCE,
     .path = "app.module.main.MainEntranceController",
     .layout = "View/Main/EntranceUI.csb",
     .kind = ScreenKind::STAYING,
     .make = screen<MainEntranceController>},
    {.name = MAIN_PET_LIST,
     .path = "app.module.main.MainPetListController",
     .layout = "View/Main/PetListUI.csb",
     .make = screen<MainPetListController>},
};

}  // namespace game::town
