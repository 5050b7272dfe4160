/*
 * Shows the player's data in a corner of the menu and keeps it up to date. The constructor hangs
 * three controls into the layout's empty nodes; entered() then listens for changes and fills
 * everything in once. The portrait and the remaining values are refreshed apart, so that an event
 * redraws only what it concerns.
 */
#include "app/module/town/main/menu/MainFaceUI.h"

#include "app/BuildConfig.h"
#include "app/Registry.h"
#include "app/config/Folders.h"
#include "app/events/EventManager.h"
#include "app/events/LoginEvents.h"
#include "app/events/PlayerEvents.h"
#include "app/manager/GameManager.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/FormationData.h"
#include "app/model/heroes/LeaderData.h"
#include "app/module/common/controls/Labels.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/icons/Numbers.h"
#include "app/module/developer/panel/Options.h"
#include "app/module/town/main/Options.h"

namespace game::town {

using namespace engine;
using namespace common;

MainFaceUI::MainFaceUI()
    : View("View/Main/HeadUI.csb"),
      level_(make<LvLabel>(LvLabelOptions{.anchor = anchor::RIGHT_CENTER})),
      vip_(make<VipIcon>(VipOptions{.scale = 0.8, .anchor = anchor::LEFT_CENTER})),
      power_(make<ImageNumber>(NumberOptions{.font = "power", .anchor = anchor::LEFT_BOTTOM})) {
    setName("face");
    get("lvNode").add(level_);
    get("vipNode").add(vip_);
    get("powNode").add(power_);
    click("detailButton", [] { ixo.game->openUI(USER_DETAIL); });
    // Standard builds end here, so whatever they need too must be set up above this line.
    if (build.PACK_TYPE == PackType::STANDARD) return;
    clicks().addLongPress(get("detailButton"), [](bool pressed) {
        // The handler is told of the press by a flag, and a call with false opens nothing.
        if (pressed) ixo.game->loadUI(developer::ASSIST);
    });
}

void MainFaceUI::entered() {
    View::entered();
    ixo.evt->regist(this, CHANGE_JOB_SUCCESS, [this] { updateFace(); });
    // These four touch only texts and numbers; the portrait depends on the leader's id and follows
    // the job change above.
    for (const Event<>& event : {UPDATE_NICKNAME, UPDATE_FIGHT_POWER, UPDATE_VIP, UPDATE_LEADER})
        ixo.evt->regist(this, event, [this] { updateInfo(); });
    const auto updateAll = [this] {
        updateFace();
        updateInfo();
    };
    ixo.evt->regist(this, LOGIN_SUCCESS, updateAll);
    // Events report only later changes, so the first values have to be fetched here.
    updateAll();
}

void MainFaceUI::updateInfo() {
    constexpr double NAME_ROOM = 170, LEVEL_ROOM = 93;
    const UserInfoCache& user = *ixo.user;
    write(*this, "nameTxt", user.role.nickname, NAME_ROOM);
    vip_->setLevel(user.role.vip_level);
    level_->setLevel();
    // Has to follow setLevel(), because the room needed depends on the text just set. The name is
    // held to its own width by write().
    shrinkTo(*level_, LEVEL_ROOM);
    power_->setNum(user.formation.pve.power);
}

void MainFaceUI::updateFace() {
    // The picture's file is named after the leader's id, so leader 12 shows 12.png from the head
    // folder.
    get<Sprite>("headImage").setPicture(HEAD_PATH + std::to_string(ixo.user->leader.id) + ".png");
}

}  // namespace game::town
