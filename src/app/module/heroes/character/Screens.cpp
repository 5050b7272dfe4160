/*
 * Registers the screens for the leader, the attributes, feeding and choosing heroes. Each entry
 * ties a screen key from Options.h, through which callers open it, to its layout and to the maker
 * of its controller.
 */
#include "app/extension/mvc/Screens.h"

#include "app/config/FunctionIds.h"
#include "app/module/heroes/character/AttriUIController.h"
#include "app/module/heroes/character/CharacterSelectUIController.h"
#include "app/module/heroes/character/CharacterUIController.h"
#include "app/module/heroes/character/FeedUIController.h"
#include "app/module/heroes/character/Options.h"

namespace game::character {

// The path is a name of its own and follows neither the source folder nor the file name. Only
// CHARACTER sets a functionId and fullScreen; the others keep the defaults. Designated fields must
// stay in their order of declaration.
const Screens screens{
    {.name = CHARACTER,
     .path = "app.module.character.CharacterUIController",
     .layout = "View/Character/CharacterUI.csb",
     .functionId = MODULE_ID::leader,
     .fullScreen = true,
     .make = screen<CharacterUIController>},
    {.name = CHARACTER_ATTRI,
     .path = "app.module.character.AttriUIController",
     .layout = "View/Character/AttriUI.csb",
     .make = screen<AttriUIController>},
    {.name = CHARACTER_ATTRI_DETAIL,
     .path = "app.module.character.AttriDetailUIController",
     .layout = "View/Character/AttriDetailUI.csb",
     .make = screen<AttriDetailUIController>},
    {.name = CHARACTER_FEED,
     .path = "app.module.character.FeedUIController",
     .layout = "View/Character/FeedUI.csb",
     .make = screen<FeedUIController>},
    {.name = CHARACTER_SELECT,
     .path = "app.module.character.SelectUIController",
     .layout = "View/Character/SelectUI.csb",
     .make = screen<SelectUIController>},
};

}  // namespace game::character
