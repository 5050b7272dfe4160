#include "app/module/common/DiamondAffirmPop.h"

#include "app/Registry.h"
#include "app/manager/CommonOptions.h"
#include "app/manager/GameManager.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"

namespace game::common {

namespace {

constexpr int COINS = 1;

}  // namespace

void DiamondAffirmPop::viewDidLoad() {
    view().click("b_vip", [this] {
        ixo.game->openUI(arguments<DiamondAffirmOptions>().tp == COINS ? "MainBuyCoin" : "VipPay");
        closeSelf();
    });
}

void DiamondAffirmPop::init() {
    const bool coins = arguments<DiamondAffirmOptions>().tp == COINS;
    view().get<engine::Label>("t_des").setText(ixo.string(coins ? 300126 : 300127));
    view().get<engine::Sprite>("icon").setPicture(coins ? "View/Common/img/common_img_coin.png"
                                                        : "View/Common/img/common_img_diamond.png");
}

}  // namespace game::common
