/*
 * Runs two small dialogs about resetting a ruin's stage. The first shows the price that belongs to
 * the reset count its opener passed in, and hands the player's answer to the opener's callback,
 * which has to send the request itself. The second only leads on to the VIP screen.
 */
#include "app/module/campaign/ruins/ResetUIController.h"

#include "app/Registry.h"
#include "app/config/campaign/RuinRules.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/text/FormatText.h"
#include "app/manager/GameManager.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/module/campaign/Options.h"
#include "app/module/store/vip/Options.h"
#include "app/services/goods/Purse.h"
#include "engine/text/Label.h"

namespace game::campaign {

void ResetUIController::viewDidLoad() {
    view().click("btn_close", [this] { answer(false); });
    view().click("btn_cancel", [this] { answer(false); });
    view().click("btn_ok", [this] { answer(true); });
}

void ResetUIController::init() {
    view().get<engine::Label>("lab_cost").setText(std::to_string(cost()));
    view()
        .get<engine::Label>("lab_reset")
        .setText(ixo.text("campaign.ruin_resets_today", arguments(PVE_RESET).reset));
}

int ResetUIController::cost() const {
    return ruinResetPrice(*ixo.data, arguments(PVE_RESET).reset).value_or(0);
}

// A refusal goes to the callback without a price check, a yes only if checkPrice agrees. The
// dialog closes in both cases, so a yes that fails the check ends without a callback.
void ResetUIController::answer(bool confirmed) {
    const auto& cb = arguments(PVE_RESET).cb;
    if (!confirmed ||
        checkPrice({ITEM_DIAMOND_ID, cost()}, "common.lacks_diamonds_guild_equip_resets"))
        if (cb) cb(confirmed);
    popSelf(false);
}

void NoResetUIController::viewDidLoad() {
    view().click("btn_close", [this] { popSelf(false); });
    view().click("btn_ok", [this] {
        ixo.game->loadUI(vip::VIP_PAY);
        popSelf(false);
    });
}

}  // namespace game::campaign
