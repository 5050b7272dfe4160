#include "app/module/challenge/tower/RewardDialog.h"

#include "app/Registry.h"
#include "app/events/ChallengeEvents.h"
#include "app/events/EventManager.h"
#include "app/manager/center/CenterRequests.h"

namespace game::tower {

void RewardDialog::viewDidLoad() {
    view().click("btn_close", [this] { popSelfBySystem(); });
}

bool RewardDialog::popSelfBySystem() {
    if (animating() || !above()) return true;
    requests::towerGiveupReward();
    ixo.evt->post(TOWER_DIALOG_CLOSED);
    return popSelf();
}

}  // namespace game::tower
