/*
 * Fades the first picture in over 0.5 seconds and starts caching the login's assets 1.5 seconds
 * after entering. The login scene opens from the callback of that caching, so slow loading keeps
 * the picture up longer.
 */
#include "app/module/login/LaunchController.h"

#include "app/Registry.h"
#include "app/manager/GameManager.h"
#include "app/module/login/LoginService.h"
#include "app/module/login/Options.h"

namespace game::login {

namespace {

constexpr double FADE = 0.5, STAY = 1.5;

}  // namespace

void LaunchController::viewDidLoad() {
    engine::Node& picture = view().get("bgPanel");
    picture.setOpacity(0);
    picture.run(engine::act::fadeIn(FADE));
}

void LaunchController::onEnter() {
    once(STAY, [this] {
        ixo.loginService->cacheLoginAssets(
            engine::weakly(this, [] { ixo.game->openScene(LOGIN, {}, {.preload = false}); }));
    });
}

}  // namespace game::login
