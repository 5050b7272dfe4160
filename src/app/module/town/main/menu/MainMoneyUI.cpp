/*
 * Keeps the zcoin, diamond and phypower numbers in step with the role data. The events say little
 * more than that something changed: the handlers read ixo.user->role when they write a label, so
 * the model has to be updated before an event is posted.
 */
#include "app/module/town/main/menu/MainMoneyUI.h"

#include "app/Registry.h"
#include "app/events/EventManager.h"
#include "app/events/PlayerEvents.h"
#include "app/manager/CurrencyBar.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/utils/AmountsAndTimes.h"
#include "engine/text/Label.h"

namespace game::town {

using namespace engine;

MainMoneyUI::MainMoneyUI() : View("View/Main/MoneyUI.csb") {
    setName("money");
    bindCurrencyBar(*this);
}

void MainMoneyUI::entered() {
    View::entered();
    for (const Event<>& event : {UPDATE_MONEY, UPDATE_LEADER})
        ixo.evt->regist(this, event, [this] { onUpdateMoney(); });
    ixo.evt->regist(this, UPDATE_PHY_POWER,
                    [this](const PhyPowerChange& change) { onUpdatePower(change.delay); });
    // Fills the labels at once, since the events report later changes.
    onUpdateMoney();
    onUpdatePower(0);
}

void MainMoneyUI::onUpdateMoney() {
    get<Label>("goldTxt").setText(formatNumber(ixo.user->role.zcoin));
    get<Label>("diamondTxt").setText(formatNumber(ixo.user->role.diamond));
}

void MainMoneyUI::onUpdatePower(double delay) {
    // With a delay of 0.8 the old number stays for 0.8 seconds. The inner call passes 0, so it
    // writes the value current by then and does not schedule again.
    if (delay > 0) {
        once(delay, [this] {
            onUpdatePower(0);
            shakePower();
        });
        return;
    }
    const PhyPower& power = ixo.user->role.phypower;
    get<Label>("powerTxt").setText(formatText("{1}/{2}", power.val, power.limit));
}

void MainMoneyUI::shakePower() {
    get("powerTxt")
        .run(act::sequence(act::scaleTo(0.2, 1.5), act::scaleTo(0.2, 1)).ease("sineOut"));
}

}  // namespace game::town
