/*
 * Draws the player's present VIP level, its picture and its privileges when the popup opens.
 */
#include "app/module/store/vip/VipUpPopUp.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/store/VipRules.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/module/store/vip/LevelPieces.h"
#include "engine/draw/Sprite.h"

namespace game::vip {

void VipUpPopUp::viewDidLoad() {
    view().click("closeButton", [this] { popSelf(); });
}

void VipUpPopUp::init() {
    // Level 0 shows as 1, and one above VIP_MAX as VIP_MAX, so the number in the picture's name
    // stays in that range.
    const int level = std::clamp(ixo.user->role.vip_level, 1, VIP_MAX);
    view()
        .get<engine::Sprite>("levelImage")
        .setPicture("View/NewVipUI/levelup/" + std::to_string(level) + ".png");
    showLevel(view(), level);
    showPrivileges(view(), privilegesOf(level));
}

}  // namespace game::vip
