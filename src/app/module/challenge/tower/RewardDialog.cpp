/*
 * Closes a tower offer by clearing it from the player's record, telling the server, posting the
 * event and then removing the dialog.
 */
#include "app/module/challenge/tower/RewardDialog.h"

#include "app/Registry.h"
#include "app/events/ChallengeEvents.h"
#include "app/events/EventManager.h"
#include "app/model/UserInfoCache.h"
#include "app/model/challenge/TowerData.h"
#include "net/Nets.h"
#include "proto/pve.pb.h"

namespace game::tower {

namespace {

void towerGiveupReward() {
    // Cleared without waiting for the answer, so listeners to the event find no offer left.
    ixo.user->tower.data.reward = {};
    nets.ask(
        "tower.giveup", [](const pb::ClimbTowerGiveupRewardResp&) {}, QUIETLY);
}

}  // namespace

void RewardDialog::viewDidLoad() {
    view().exit("btn_close", [this] { leave(); });
}

void RewardDialog::leave() {
    if (animating() || !above()) return;
    towerGiveupReward();
    ixo.evt->post(TOWER_DIALOG_CLOSED);
    popSelf();
}

}  // namespace game::tower
