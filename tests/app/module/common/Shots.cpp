/*
 * Puts the shared alerts, waiting dialogs and loading covers on show by calling the game manager
 * directly, one state to a shot.
 */
#include "app/Registry.h"
#include "app/manager/GameManager.h"
#include "app/module/common/Options.h"
#include "shots/Shot.h"

using namespace game;

namespace {

constexpr const char* LONG =
    "The ferry leaves at noon, and the next one only when the fog has gone. "
    "Do you want to wait for [c=#FFD45E]Granny Tallow[c=#]?";

}  // namespace

SHOT(Alert, long) { ixo.game->showQes("", LONG, {}); }
SHOT(Message, titled) {
    ixo.game->showMsg("The Harbourmaster", "All lanterns are lit.\nWell done!");
}
SHOT(WaitingDialog, middle) { ixo.game->showWaiting("The shop is counting your coins…"); }
SHOT(ConnectAlert, retry) { ixo.game->open_connect_alert(false, -8); }
SHOT(ConnectAlert, backToLogin) { ixo.game->open_connect_alert(true, -8); }
SHOT(RequestAlert, plain) { ixo.game->open_request_alert(); }
SHOT(DataLoading, plain) { ixo.game->showDataLoadingUI(); }

/// Over a screen that never gets its pictures.
SHOT(Loading, begun) {
    // Static, so the row outlasts this function while the screen may still refer to it.
    static constexpr ScreenRow SLOW{.name = "slow", .path = "slow", .preload = true};
    const auto screen = std::make_shared<Controller>();
    screen->open(SLOW, {}, {});
    // The empty callback owns a copy of the pointer, so the screen outlives the local variable for
    // as long as the callback is kept.
    ixo.game->showLoadingUI(*screen)->onFreed([screen] {});
}
