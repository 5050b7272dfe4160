/*
 * Wires up the buttons of a currency bar: three lead to purchase screens, and three show a
 * call-out through `bindTip` for as long as they are held.
 */
#include "app/manager/CurrencyBar.h"

#include "app/BuildConfig.h"
#include "app/Registry.h"
#include "app/manager/CallOut.h"
#include "app/manager/GameManager.h"
#include "app/module/common/Options.h"
#include "app/module/store/vip/Options.h"
#include "app/module/town/main/Options.h"

namespace game {

namespace {

constexpr double TIP_AFTER = 0.2;

void bindTip(View& bar, const char* button, ScreenName screen, engine::Size size) {
    engine::Node& anchor = bar.get(button);
    // Runs long after `bindTip` has returned, so it copies the name and size; the anchor is held
    // by reference and must live as long as the handler.
    const auto held = [&anchor, screen, size](bool down) {
        if (down)
            ex::CallOut::show(anchor, screen, {.size = size}, ex::CallOut::DOWN);
        else
            ex::CallOut::hide(screen);
    };
    bar.clicks().addLongPress(anchor, held, TIP_AFTER);
}

}  // namespace

void bindCurrencyBar(View& bar) {
    // Without payments only this button disappears; the diamond call-out stays.
    bar.get("addDiamondButton").setVisible(build.PAY_ENABLE);
    bar.click("addPowerButton", [] { ixo.game->openUI(town::MAIN_BUY_POWER); });
    bar.click("addDiamondButton", [] { ixo.game->loadUI(vip::VIP_PAY); });
    bar.click("addGoldButton", [] { ixo.game->openUI(town::MAIN_BUY_COIN); });
    bindTip(bar, "powerTipButton", common::PHY_POWER_TIP, {240, 120});
    bindTip(bar, "orunTipButton", common::ORUN_TIP, {200, 40});
    bindTip(bar, "diamondTipButton", common::DIAMOND_TIP, {200, 40});
}

}  // namespace game
