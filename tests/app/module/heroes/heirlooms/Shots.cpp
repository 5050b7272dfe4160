/*
 * Brings the inheritance screen and its success pop-up into fixed states for pictures, by entering
 * with a prepared role and tapping on to the wanted step. The pop-up needs no prepared role, since
 * both its figures come with the options.
 */
#include "app/module/heroes/heirlooms/Heirlooms.h"
#include "app/module/heroes/heirlooms/Options.h"
#include "tests/shots/Shot.h"

namespace game::heirlooms {
namespace {

SHOT(Inherit, asleep) {
    enterAt(35);
    open(INHERIT);
}

SHOT(Inherit, forDiamonds) {
    enterRich(deserveHeirlooms);
    open(INHERIT);
    tap(item("n_list", 7));
}

SHOT(Inherit, result) {
    enterRich(withHeirlooms(4));
    open(INHERIT);
    tap("cell_4");
    tap("choice_2");
    tap("btn_ten");
}

SHOT(Inherit, maxed) {
    enterRich(withHeirlooms(8, 100));
    open(INHERIT);
    tap(item("n_list", 4));
    tap("choice_3");
}

SHOT(InheritSuccessPop, stronger) {
    enter();
    open(INHERIT_SUCCESS_POP, {128450, 151200});
    wait(1s);
}

}  // namespace
}  // namespace game::heirlooms
