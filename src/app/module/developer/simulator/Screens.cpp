/*
 * Registers the SIMULATOR screen as a STAYING one, with its layout and the controller that is made
 * for it.
 */
#include "app/extension/mvc/Screens.h"

#include "app/module/developer/simulator/SimulatorController.h"

namespace game::simulator {

const Screens screens{
    {.name = SIMULATOR,
     .path = "app.module.simulator.SimulatorController",
     .layout = "View/Simulator/Simulator.csb",
     .functionId = 1001,
     .kind = ScreenKind::STAYING,
     .make = screen<SimulatorController>},
};

}  // namespace game::simulator
