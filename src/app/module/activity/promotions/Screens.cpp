/*
 * Registers the popups and tabs of the promotions: each entry ties a screen's name to its path,
 * its layout file and a function that makes its controller. The table is an object at namespace
 * scope that nothing else here reads, so what it does happens while it is constructed. Most
 * controllers have a class of their own, made by screen, while four of the first-recharge steps
 * share MilestonePop and differ in the Milestone built into their maker.
 */
#include "app/extension/mvc/Screens.h"

#include "app/module/activity/Options.h"
#include "app/module/activity/promotions/ActivityFirstAPop.h"
#include "app/module/activity/promotions/ActivityTimeOnline.h"
#include "app/module/activity/promotions/ActivityTopPop.h"
#include "app/module/activity/promotions/ActivityWelcomeController.h"
#include "app/module/activity/promotions/MilestonePop.h"
#include "app/module/activity/promotions/VipExpController.h"

namespace game::activity {

namespace {

// The step is a template argument, so each instance is a plain function without parameters or
// captured state and fits .make just as screen does.
template <Milestone step>
std::shared_ptr<Controller> milestone() {
    return std::make_shared<MilestonePop>(step);
}

// A step's layout and its Milestone belong together: ACTIVITY_FIRST_B, for example, loads
// FirstB.csb and makes a MilestonePop from {5, 3}.
const Screens promotions{
    {.name = ACTIVITY_FIRST_A,
     .path = "app.module.activity.first.ActivityFirstAPop",
     .layout = "View/ActivityUI/first/FirstA.csb",
     .make = screen<ActivityFirstAPop>},
    {.name = ACTIVITY_FIRST_B,
     .path = "app.module.activity.first.ActivityFirstBPop",
     .layout = "View/ActivityUI/first/FirstB.csb",
     .make = milestone<Milestone{5, 3}>},
    {.name = ACTIVITY_FIRST_C,
     .path = "app.module.activity.first.ActivityFirstCPop",
     .layout = "View/ActivityUI/first/FirstC.csb",
     .make = milestone<Milestone{7, 4}>},
    {.name = ACTIVITY_FIRST_D,
     .path = "app.module.activity.first.ActivityFirstDPop",
     .layout = "View/ActivityUI/first/FirstD.csb",
     .make = milestone<Milestone{9, 5}>},
    {.name = ACTIVITY_FIRST_E,
     .path = "app.module.activity.first.ActivityFirstEPop",
     .layout = "View/ActivityUI/first/FirstE.csb",
     .make = milestone<Milestone{12, 0}>},
    {.name = ACTIVITY_TIME_ONLINE,
     .path = "app.module.activity.ActivityTimeOnline",
     .layout = "View/ActivityUI/TimeOnlineUI.csb",
     .make = screen<ActivityTimeOnline>},
    {.name = ACTIVITY_TOP,
     .path = "app.module.activity.ActivityTopPop",
     .layout = "View/ActivityUI/top/TopUI.csb",
     .make = screen<ActivityTopPop>},
    {.name = ACTIVITY_WELCOME,
     .path = "app.module.activity.ActivityWelcomeController",
     .layout = "View/ActivityUI/WelcomeUI.csb",
     .make = screen<ActivityWelcomeController>},
    {.name = ACTIVITY_VIP_EXP,
     .path = "app.module.activity.VipExpController",
     .layout = "View/ActivityUI/VipExpUI.csb",
     .make = screen<VipExpController>},
};

}  // namespace

}  // namespace game::activity
