/*
 * Shows the simulator in its default mode, with one given pet card, and with a full card that
 * names no id.
 */
#include "app/module/developer/simulator/Options.h"
#include "tests/shots/Shot.h"

namespace game::simulator {
namespace {

SHOT(Simulator, figure) {
    enter();
    open(SIMULATOR);
}

SHOT(Simulator, pet) {
    enter();
    open(SIMULATOR, {.mode = SimulatorDefine::PET_CARD, .id = 10040024});
}

SHOT(Simulator, card) {
    enter();
    open(SIMULATOR, {.mode = SimulatorDefine::FULL_CARD});
}

}  // namespace
}  // namespace game::simulator
