/*
 * Holds what the daily purchase popups share: the way to the VIP shop, the choice between the open
 * and the closed panel, and a redraw whenever the VIP level or the game day changes. Subclasses
 * fill in redraw().
 */
#include "app/module/town/main/purchase/DailyPurchasePop.h"

#include "app/BuildConfig.h"
#include "app/Registry.h"
#include "app/events/ClockEvents.h"
#include "app/events/EventManager.h"
#include "app/events/PlayerEvents.h"
#include "app/manager/GameManager.h"
#include "app/module/store/vip/Options.h"

namespace game::town {

void DailyPurchasePop::viewDidLoad() {
    view().get("vipButton").setVisible(build.PAY_ENABLE);
    view().click("vipButton", [] { ixo.game->loadUI(vip::VIP_PAY); });
}

void DailyPurchasePop::onEnter() {
    for (const Event<>& event : {UPDATE_VIP, UPDATE_GAME_DAY})
        ixo.evt->regist(this, event, [this] { redraw(); });
    redraw();
}

// Exactly one panel is visible; 0 or a negative count shows the closed one.
void DailyPurchasePop::showPanel(int left) {
    view().get("openPanel").setVisible(left > 0);
    view().get("closePanel").setVisible(left <= 0);
}

}  // namespace game::town
