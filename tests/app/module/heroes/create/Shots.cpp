/*
 * Pictures of the choice of roles, empty and full, and of the creation screen with the man and the
 * woman.
 */
#include "app/model/UserData.h"
#include "app/model/UserInfoCache.h"
#include "app/module/heroes/create/Options.h"
#include "shots/Shot.h"

using namespace game;

SHOT(SelectRole, empty) {
    logIn();
    ixo.game->loadUI(create::SELECT_ROLE);
}

SHOT(SelectRole, full) {
    enterRich();
    auto& snaps = ixo.user->user.snaps;
    // The data must be assigned before its nickname and level are set through the arrow. The first
    // place keeps the role that was entered.
    snaps[1].data = {.image = 12100002, .level = 100, .reincarnat_lev = {100}};
    snaps[1].data->nickname = "Willowmere12";
    snaps[1].data->vip_level = 15;
    snaps[2].data = {.image = 10100000, .level = 1};
    snaps[2].data->nickname = "Tom";
    ixo.game->loadUI(create::SELECT_ROLE);
    wait(1s);
}

SHOT(Create, man) {
    logIn();
    ixo.game->loadUI(create::CREATE);
    wait(1s);
}

SHOT(Create, woman) {
    logIn();
    ixo.game->loadUI(create::CREATE);
    tap("womanNode.hit");
}
