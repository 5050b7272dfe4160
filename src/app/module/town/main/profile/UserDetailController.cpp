/*
 * Shows the player's name, level, VIP level, experience, guild and power, and opens the personal
 * settings from there. The labels and the figure are made once on loading, and the later methods
 * fill them from the shared user data, on entering, on events and after a new login. Changing the
 * hero or the sex goes through a question first and then a request; the sex also costs diamonds
 * and is refused to the married.
 */
#include "app/module/town/main/profile/UserDetailController.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/Const.h"
#include "app/config/FunctionIds.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/heroes/LeaderIds.h"
#include "app/config/heroes/growth/ExpRules.h"
#include "app/events/PlayerEvents.h"
#include "app/manager/GameManager.h"
#include "app/manager/ModuleUtils.h"
#include "app/manager/connection/CenterNotify.h"
#include "app/manager/requests/Request.h"
#include "app/model/RoleData.h"
#include "app/model/heroes/FormationData.h"
#include "app/model/heroes/HeroParsing.h"
#include "app/model/heroes/LeaderData.h"
#include "app/model/parse/Snapshots.h"
#include "app/model/social/MarriageData.h"
#include "app/module/common/controls/Labels.h"
#include "app/module/common/figures/RoleAniWithEff.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/icons/Numbers.h"
#include "app/module/store/vip/Options.h"
#include "app/module/town/main/Options.h"
#include "app/services/goods/Purse.h"
#include "app/services/login/CenterServer.h"
#include "engine/layout/LayoutRules.h"
#include "engine/ui/Bar.h"
#include "proto/login.pb.h"
#include "proto/town.pb.h"

namespace game::town {

using namespace engine;
using namespace common;

namespace {

/// The others close up when it is hidden.
void showInRow(Node& button, bool shown) {
    button.setVisible(shown);
    // Hiding alone would leave a gap: a free node takes no place in the row, and the parent has to
    // be laid out again for that to show.
    layoutRules(button).free = !shown;
    layOut(*button.parent());
}

void changeRole() {
    pb::RoleSnapsReq req;
    req.set_rid(0);
    sendRequest("get.snaps", req, {}, [](const pb::RoleSnapsResp& resp) {
        // The snapshots are taken in before the change of role starts, which goes ahead even if
        // the reply has none.
        if (resp.has_snaps()) parseSnaps(resp.snaps());
        ixo.center->changerole();
    });
}

}  // namespace

// Creates the level label, the VIP icon and the figure, which showLeader() and onLoginSuccess()
// use without a null check, so it has to run before them.
void UserDetailController::viewDidLoad() {
    view().get("lvNode").add(level_ = make<LvLabel>());
    view().get("vipNode").add(vip_ = make<VipIcon>(VipOptions{.anchor = anchor::LEFT_CENTER}));
    view().get("roleNode").add(figure_ = make<RoleAniWithEff>(ownLook(ixo.user->leader.id)));

    view().click("vipButton", [] { ixo.game->loadUI(vip::VIP_INFO); });
    view().click("editButton", [] { ixo.game->openUI(MAIN_EDIT); });
    view().click("followButton", [] { ixo.game->openUI(MAIN_PET_LIST); });
    view().click("settingButton", [] { ixo.game->openUI(AUDIO_SET); });
    view().click("cdkeyButton", [] { ixo.game->openUI(CDKEY_DIALOG); });
    view().click("noticeButton", [this] { askToChangeSex(); });
    view().click("changeroleButton", [] {
        ixo.game->confirm("common.please_note", ixo.text("menu.ask_change_hero"),
                          [] { changeRole(); });
    });
}

void UserDetailController::onEnter() {
    const auto& switches = ixo.centerServer->ON_OFF;
    const auto cdkey = switches.find("cdkey");
    // A switch that the server did not send counts as off; find() looks for it without adding an
    // entry.
    showInRow(view().get("cdkeyButton"), cdkey != switches.end() && cdkey->second);
    showInRow(view().get("noticeButton"), ixo.module->enableOpenModule(MODULE_ID::role_changeSex));
    // Later changes arrive as events; the two calls at the end draw the state as it is now.
    ixo.evt->regist(this, UPDATE_NICKNAME, [this] { showName(); });
    ixo.evt->regist(this, UPDATE_VIP, [this] { showLeader(); });
    showName();
    showLeader();
}

// The user data may differ after a new login, so the figure is renewed along with the texts.
void UserDetailController::onLoginSuccess() {
    showName();
    showLeader();
    figure_->update(ownLook(ixo.user->leader.id));
}

void UserDetailController::showName() {
    constexpr double ROOM = 200, GAP = 20;
    const Node& name = write(view(), "nameText", ixo.user->role.nickname, ROOM);
    // The name is written first because the button stands behind its right edge: if the name ends
    // at x 180, the button goes to 200.
    view().get("editButton").setX(name.boundingBox().right() + GAP);
}

void UserDetailController::showLeader() {
    const UserInfoCache& user = *ixo.user;
    constexpr double ROOM = 250, LEVEL_ROOM = 108;
    level_->setLevel();
    // Follows setLevel(), so that the label is fitted with its new text.
    shrinkTo(*level_, LEVEL_ROOM);
    vip_->setLevel(user.role.vip_level);
    const int64_t needed = getPlayerUpExp(*ixo.data, user.leader.totalLv()).NEXT_LEVEL;
    const int64_t exp = user.leader.exp;  // below 0 when he takes no more
    write(view(), "expText", exp < 0 ? "" : formatText("{1}/{2}", exp, needed), ROOM);
    // With 30 of 120 points the text is "30/120" and the bar stands at 25. Negative experience
    // leaves the text empty and fills the bar; a need of 0 fills it too and is never divided by.
    view().get<Bar>("expbar").setPercent(
        exp >= 0 && needed > 0 ? 100.0 * double(exp) / double(needed) : 100);
    write(view(), "accText", user.role.showname, ROOM);
    write(view(), "unionText", user.role.group_data.name.empty() ? "-" : user.role.group_data.name,
          ROOM);
    write(view(), "powerText", std::to_string(user.formation.pve.power), ROOM);
    // A leader above CHARACTER_MAX_LEVEL is shown with that maximum here.
    write(view(), "petlevelText", std::to_string(std::min(user.leader.level, CHARACTER_MAX_LEVEL)),
          ROOM);
}

// Marriage is checked first, then the price, so the question only comes up when both allow the
// change. The price named in the question is the one that was checked.
void UserDetailController::askToChangeSex() {
    if (ixo.user->marriage.isMarriaged())
        return ixo.game->showTip(ixo.text("menu.not_while_married"));
    const int price = ixo.data->constants().Marriage_Sex;
    if (!checkPrice({ITEM_DIAMOND_ID, price}, "common.lacks_diamonds_arena_heroes")) return;
    ixo.game->confirm("common.please_note", ixo.text("menu.ask_change_sex", price),
                      weakly(this, [this] { changeSex(); }));
}

void UserDetailController::changeSex() {
    pb::LeaderChangeGenderReq req;
    // Built from the present leader, before the reply replaces it.
    req.set_gender(isFemale(ixo.user->leader.id));
    sendRequest("main.edit.sex", req, {},
                [self = shared(this)](const pb::LeaderChangeGenderResp& resp) {
                    // The new leader has to be in place first: the figure reads its id, and
                    // whoever hears the event finds the new data.
                    if (resp.has_leader()) syncLeader(resp.leader());
                    ixo.game->showTip(ixo.text("menu.sex_changed"));
                    self->figure_->update(ownLook(ixo.user->leader.id));
                    ixo.evt->post(CHANGE_JOB_SUCCESS, {.assist = true});
                });
}

}  // namespace game::town
