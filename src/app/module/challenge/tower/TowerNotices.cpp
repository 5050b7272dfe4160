/*
 * The recharge notice closes itself before it opens the payment page, so the two don't pile up.
 */
#include "app/module/challenge/tower/TowerNotices.h"

#include "app/Registry.h"
#include "app/manager/GameManager.h"
#include "app/module/store/vip/Options.h"

namespace game::tower {

void TowerRecharge::viewDidLoad() {
    view().click("btn_recharge", [this] {
        closeSelf();
        ixo.game->openUI(vip::VIP_PAY);
    });
}

}  // namespace game::tower
