/*
 * Asks a player who has run short whether to get more, and leads to the matching purchase screen.
 * The argument tp decides the question, the icon and the destination, and whatever isn't COINS is
 * treated as diamonds. The static check works without an instance, from the arguments alone; with
 * PAY_ENABLE off it shows a tip and returns false.
 */
#include "app/module/common/DiamondAffirmPop.h"

#include "app/BuildConfig.h"
#include "app/Registry.h"
#include "app/manager/GameManager.h"
#include "app/module/common/Options.h"
#include "app/module/store/vip/Options.h"
#include "app/module/town/main/Options.h"
#include "engine/draw/Sprite.h"
#include "engine/text/Label.h"

namespace game::common {

bool DiamondAffirmPop::allowed(const ScreenArguments& arguments) {
    if (build.PAY_ENABLE) return true;
    const bool coins = arguments.as<DiamondAffirmOptions>().tp == DiamondAffirmOptions::COINS;
    ixo.game->showTip(ixo.text(coins ? "common.lacks_orun" : "common.lacks_diamonds"));
    return false;
}

void DiamondAffirmPop::viewDidLoad() {
    view().click("b_vip", [this] {
        ixo.game->openUI(arguments(DIAMOND_AFFIRM).tp == DiamondAffirmOptions::COINS
                             ? town::MAIN_BUY_COIN
                             : vip::VIP_PAY);
        // The destination has been read from the arguments by now, so closing comes last.
        closeSelf();
    });
}

void DiamondAffirmPop::init() {
    const bool coins = arguments(DIAMOND_AFFIRM).tp == DiamondAffirmOptions::COINS;
    view().get<engine::Label>("t_des").setText(
        ixo.text(coins ? "common.ask_buy_orun" : "common.ask_buy_diamonds"));
    view().get<engine::Sprite>("icon").setPicture(coins ? "View/Common/img/common_img_coin.png"
                                                        : "View/Common/img/common_img_diamond.png");
}

}  // namespace game::common
