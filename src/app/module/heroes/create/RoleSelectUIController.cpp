/*
 * Shows the account's roles in three slots and takes the chosen one into the game. A tap on a
 * filled slot selects it, one on an empty slot leads to the creation screen. The enter button
 * sends the request; LOGIN_SELECT_SUCCESS then runs roleArrived, which calls onLogin in the next
 * frame, and its callback enters the world. Slots are numbered from 1, while slots_ and the
 * snapshots count from 0.
 */
#include "app/module/heroes/create/RoleSelectUIController.h"

#include "app/BuildConfig.h"
#include "app/Registry.h"
#include "app/events/EventManager.h"
#include "app/events/LoginEvents.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/manager/LayerManager.h"
#include "app/manager/SceneManager.h"
#include "app/manager/connection/CenterNotify.h"
#include "app/model/RoleData.h"
#include "app/model/UserData.h"
#include "app/model/UserInfoCache.h"
#include "app/module/common/figures/GAFSprite.h"
#include "app/module/heroes/create/Options.h"
#include "app/module/heroes/create/SnapItemUI.h"
#include "app/module/town/main/Options.h"
#include "app/services/town/AchiTipUtils.h"
#include "app/services/town/MainService.h"

namespace game::create {

namespace {

void addAnimation(engine::Node& node, const char* name, bool light = false) {
    common::playIn(node, "View/Create", name, {.blend = light});
}

}  // namespace

void SelectUIController::viewDidLoad() {
    if (arguments(SELECT_ROLE).ischange) ixo.layers->uiLayer->cleanCache();
    ixo.center->checkAutoConnect = false;
    addBackdrop();
    addSlots();
    view().click("enterButton", [this] { requestRole(); });
    view().click("backButton", [this] { back(); });
}

void SelectUIController::onEnter() {
    ixo.evt->regist(this, LOGIN_SELECT_SUCCESS, [this] { roleArrived(); });
}

void SelectUIController::addBackdrop() {
    for (const char* name : {"qizi", "yun2", "shui", "chuan2", "feichuan", "chuan1", "reqiqiu",
                             "long1", "long2", "niao", "haiou"})
        addAnimation(view().get("gafNode"), name);
    addAnimation(view().get("lightNode"), "guang", true);
    addAnimation(view().get("lightNode"), "penquan");
}

/// The role that was played last is chosen at first.
void SelectUIController::addSlots() {
    const auto& snaps = ixo.user->user.snaps;
    ServerTime latest;
    int played = 0;
    for (size_t i = 0; i < slots_.size(); ++i) {
        const int slot = int(i) + 1;
        // Null both for a list shorter than three and for a snapshot without data; either makes an
        // empty slot.
        const RoleSnapshot* role = i < snaps.size() && snaps[i].data ? &*snaps[i].data : nullptr;
        // Which action a tap has is settled here, so a slot does not change from empty to filled
        // during its life.
        slots_[i] = engine::make<SnapItemUI>(
            role, [this, slot, filled = bool(role)] { filled ? select(slot) : create(slot); });
        view().get("rolePos_" + std::to_string(slot)).add(slots_[i]);
        // Keeps the latest login so far: times of 100, 300 and 200 make `played` 1, then 2, and
        // leave it there. On equal times the earlier slot stays.
        if (!role || snaps[i].last_login_time <= latest) continue;
        latest = snaps[i].last_login_time;
        played = slot;
    }
    // Without any played role this is select(0), which marks no slot, hides the enter button and
    // shows the hint.
    select(played);
}

void SelectUIController::select(int slot) {
    selectedIndex_ = slot;
    for (size_t i = 0; i < slots_.size(); ++i) slots_[i]->setSelected(int(i) + 1 == slot);
    view().get("enterButton").setVisible(slot != 0);
    view().get("hintText").setVisible(slot == 0);
}

void SelectUIController::create(int slot) {
    ixo.game->loadUI(CREATE, {.rid = slot});
    popSelf();
}

void SelectUIController::requestRole() {
    ex::delayEnable(view().get<engine::Button>("enterButton"));
    // The index can't be 0 when the button is tapped, since select hides the button for 0.
    ixo.center->requestRoleSelect(selectedIndex_);
}

/// It goes on listening: should the list of friends be refused or lost, the player can try again.
void SelectUIController::roleArrived() {
    ixo.achiutils->restart();
    auto& snaps = ixo.user->user.snaps;
    // Stamps the slot that is selected when the answer comes, slot 2 being snaps[1]. Should
    // addSlots run again on this list, it finds the new time. Index 0 and numbers beyond the list
    // are passed over.
    if (const size_t slot = size_t(selectedIndex_); slot >= 1 && slot <= snaps.size())
        snaps[slot - 1].last_login_time = ixo.time->serverTime();
    nextFrame("login",
              [this] { ixo.center->onLogin(engine::weakly(this, [this] { enterWorld(); })); });
}

void SelectUIController::enterWorld() {
    // Since the screen goes on listening, this can be reached more than once; only the first call
    // opens a scene.
    if (std::exchange(entered_, true)) return;
    // With SHOW_DREAM set, a role with login_times of 0 or 1 goes to the dream and skips the steps
    // below; from 2 on it goes to the main scene.
    if (build.SHOW_DREAM && ixo.user->role.ext_info.login_times <= 1)
        return ixo.game->openScene(town::DREAM);
    ixo.ms->setChapter();
    preloadMain();
}

void SelectUIController::back() {
    ixo.center->logout(true, true);
    // The screen is left a tenth of a second after the logout is asked for, not in the same call.
    once(0.1, [this] { popSelf(); });
}

}  // namespace game::create
