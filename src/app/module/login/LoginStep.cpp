/*
 * Opens the next login screen with a scaling transition, then closes the current one.
 */
#include "app/module/login/LoginStep.h"

#include "app/Registry.h"
#include "app/manager/GameManager.h"

namespace game::login {

void LoginStep::goTo(ScreenName screen) {
    ixo.game->loadUI(screen, {}, {.viewTransition = ViewTransition::SCALE});
    close();
}

}  // namespace game::login
