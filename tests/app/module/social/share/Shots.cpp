/*
 * Pictures the share screen for two items, with a qua of 18 and of 20.
 */
#include "app/module/social/share/Options.h"
#include "shots/Shot.h"

namespace game::share {

SHOT(Share, rare) {
    enter();
    give(10080017);
    give(10090011);
    open(SHARE, {.id = 10090011, .qua = 18});
}

SHOT(Share, rarest) {
    enterRich();
    open(SHARE, {.id = 10090006, .qua = 20});
}

}  // namespace game::share
