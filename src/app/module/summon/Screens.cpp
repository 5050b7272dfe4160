/*
 * Enters the summon mask in a table of screens, with its layout, its kind and the function that
 * makes it.
 */
#include "app/extension/mvc/Screens.h"

#include "app/module/summon/Options.h"
#include "app/module/summon/SummonMask.h"

namespace game::summon {

const Screens screens{
    {.name = SUMMON_MASK,
     .path = "app.module.summon.SummonMask",
     .layout = "View/SummonUI/SummonMask.csb",
     .kind = ScreenKind::STAYING,
     .make = screen<SummonMask>},
};

}  // namespace game::summon
