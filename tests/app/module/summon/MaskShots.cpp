/*
 * Shows the white mask, held by delayClose, for one second.
 */
#include "app/components/GainPetUtil.h"
#include "tests/shots/Shot.h"

namespace game::summon {
namespace {

SHOT(SummonMask, white) {
    enter();
    showWhiteMask({.delayClose = 10});
    wait(1s);
}

}  // namespace
}  // namespace game::summon
