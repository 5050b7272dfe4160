/*
 * Makes the table of screens for raising a hero: one full screen and the pop-ups that go with it.
 * Each entry binds a name to a path, a layout file and the class that is built for that layout.
 * Other code opens a pop-up through its name and hands over its options in the same call, as the
 * exchange of chips does when it opens its question with CHIP_EXCHANGE_FIRM_POP. A layout can be
 * swapped here, but it must still hold the node names that its class asks for.
 */
#include "app/extension/mvc/Screens.h"

#include "app/module/heroes/character/Options.h"
#include "app/module/heroes/character/foster/FosterUIController.h"
#include "app/module/heroes/character/foster/Options.h"
#include "app/module/heroes/character/foster/ResultPopups.h"
#include "app/module/heroes/character/foster/chips/ChipExchangePop.h"
#include "app/module/heroes/character/foster/chips/ChipGet.h"
#include "app/module/heroes/character/foster/level/LvlUpUIController.h"
#include "app/module/heroes/character/foster/skill/SkillMarks.h"
#include "app/module/heroes/character/foster/star/StarPopups.h"
#include "app/module/heroes/character/foster/talent/TalentLvlPop.h"
#include "app/module/heroes/pet/Options.h"

namespace game::character {

namespace {

// Nothing in this file reads the constant by name, so its construction at program start is what
// puts the entries to use. Designated initialisers must follow the order in which the fields are
// declared, so a new entry gives name, path, layout, fullScreen and make in this order; it may
// leave out fullScreen, as the pop-ups do. The path is text of its own and need not match the
// source folder: the quality pop-up has one under common.quality. SKILL_MARK_RULE and
// TALENT_EXPLAIN build PopupBaseView itself.
const Screens screens{
    {.name = FOSTER,
     .path = "app.module.character.foster.FosterUIController",
     .layout = "View/Common/Foster/FosterUI.csb",
     .fullScreen = true,
     .make = screen<FosterUIController>},
    {.name = QUALITY_LVL_UP,
     .path = "app.module.common.quality.QualityLvlUpPop",
     .layout = "View/Common/Foster/QualityLvlUpPop.csb",
     .make = screen<QualityLvlUpPop>},
    {.name = LVL_UP_BUY_ITEM,
     .path = "app.module.character.foster.LvlUpBuyItem",
     .layout = "View/PetUI/Foster/LvlUpBuyItem.csb",
     .make = screen<LvlUpBuyItem>},
    {.name = STAR_LVL_UP,
     .path = "app.module.common.star.StarLvlUpPop",
     .layout = "View/PetUI/Foster/StarLvlUpPop.csb",
     .make = screen<StarLvlUpPop>},
    {.name = STAR_DES_POP,
     .path = "app.module.character.foster.StarDesPop",
     .layout = "View/PetUI/Foster/StarDesPop.csb",
     .make = screen<StarDesPop>},
    {.name = AWAKE_ATTRI,
     .path = "app.module.character.foster.AwakePop",
     .layout = "View/PetUI/Foster/AwakePop.csb",
     .make = screen<AwakePop>},
    {.name = AWAKE_SUCCESS_POP,
     .path = "app.module.character.foster.AwakeSuccessPop",
     .layout = "View/PetUI/Foster/AwakeSuccessPop.csb",
     .make = screen<AwakeSuccessPop>},
    {.name = CHIP_EXCHANGE_POP,
     .path = "app.module.character.foster.ChipExchangePop",
     .layout = "View/PetUI/ChipExchangePop.csb",
     .make = screen<ChipExchangePop>},
    {.name = CHIP_EXCHANGE_FIRM_POP,
     .path = "app.module.character.foster.ChipExchangeFirmPop",
     .layout = "View/PetUI/ChipExchangeFirmPop.csb",
     .make = screen<ChipExchangeFirmPop>},
    {.name = pet::CHIP_GET,
     .path = "app.module.character.foster.ChipGet",
     .layout = "View/PetUI/ChipGet.csb",
     .make = screen<ChipGet>},
    {.name = CHIP_LESS_GET,
     .path = "app.module.character.foster.ChipLessGet",
     .layout = "View/PetUI/ChipLessGet.csb",
     .make = screen<ChipLessGet>},
    {.name = SKILL_MARK_RULE,
     .path = "app.module.character.foster.SkillMarkRulePop",
     .layout = "View/Common/Foster/SkillMarkRulePop.csb",
     .make = screen<PopupBaseView>},
    {.name = SKILL_DES_POP,
     .path = "app.module.character.foster.SkillDesPop",
     .layout = "View/Common/Foster/SkillDesPop.csb",
     .make = screen<SkillDesPop>},
    {.name = TALENT_LVLUP,
     .path = "app.module.common.talent.TalentLvlPop",
     .layout = "View/Common/Foster/TalentLvlPop.csb",
     .make = screen<TalentLvlPop>},
    {.name = TALENT_EXPLAIN,
     .path = "app.module.character.foster.TalentExplain",
     .layout = "View/Common/Foster/TalentExplain.csb",
     .make = screen<PopupBaseView>},
    {.name = REIN_SUCCESS_POP,
     .path = "app.module.character.foster.ReincarnatSuccessPop",
     .layout = "View/PetUI/Foster/ReincarnatSuccessPop.csb",
     .make = screen<ReincarnatSuccessPop>},
};

}  // namespace

}  // namespace game::character
