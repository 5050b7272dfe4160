#include "app/module/challenge/tower/RewardDialog.h"

#include "app/Registry.h"
#include "app/events/ChallengeEvents.h"
#include "app/events/EventManager.h"
#include "app/manager/connection/CenterRequests.h"

namespace game::tower {

void RewardDialog::viewDidLoad() {
    view().exit("btn_close", [this] { leave(); });
}

void RewardDialog::leave() {
    if (animating() || !above()) return;
    requests::towerGiveupReward();
    ixo.evt->post(TOWER_DIALOG_CLOSED);
    popSelf();
}

}  // namespace game::tower
