/*
 * Fills the shared map of Sample with ways to open the common dialogs. Building the array at
 * program start is enough: each constructor stores its function under the screen's name, and a
 * second entry with the same name would replace the first.
 */
#include "app/Registry.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/module/common/Options.h"
#include "tests/shots/Sample.h"

using namespace game;

namespace {

constexpr const char* LONG =
    "The ferry leaves at noon, and the next one only when the fog has gone. "
    "Do you want to wait for [c=#FFD45E]Granny Tallow[c=#]?";

common::TipOptions tip() {
    return {ex::sprite(
        op().img("View/Common/tips/common_tips_bg.png").scale9Enabled(true).size(320, 240))};
}

/// Covers a screen that never gets its pictures.
void loading() {
    // Both are static so that they outlive this call, as the loading screen is still up when its
    // picture is taken.
    static constexpr ScreenRow SLOW{.name = "slow", .path = "slow", .preload = true};
    static const auto screen = std::make_shared<Controller>();
    screen->open(SLOW, {}, {});
    ixo.game->showLoadingUI(*screen);
}

// The functions run only when a screen is opened, so `ixo.game` needn't exist yet while this array
// is built.
const Sample samples[] = {
    {"Alert", [] { ixo.game->showQes("", LONG, {}); }},
    {"Message",
     [] { ixo.game->showMsg("The harbour master", "All lanterns are lit.\nWell done!"); }},
    {"WaitingDialog", [] { ixo.game->showWaiting("The shop is counting your coins …"); }},
    {"ConnectAlert", [] { ixo.game->open_connect_alert(false, -8); }},
    {"RequestAlert", [] { ixo.game->open_request_alert(); }},
    {"Loading", loading},
    {"DataLoading", [] { ixo.game->showDataLoadingUI(); }},
    {"Tip", [] { ixo.game->loadUI(common::TIP, tip()); }},
    {"Buy", [] { ixo.game->openUI(common::BUY, tip()); }},
};

}  // namespace
