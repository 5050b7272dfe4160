/*
 * Shows one VIP level at a time and redraws the whole page when the level or its rewards change.
 * The page number in page_ is the shared state: showPage clamps and stores it first, then runs the
 * update methods, which read it. On opening it comes from the screen's arguments, else from a
 * level whose rewards wait, else from the player's own level. The lit arrows and the number on the
 * bar rely on children that viewDidLoad has put into their holders.
 */
#include "app/module/store/vip/VipInfoController.h"

#include <algorithm>

#include "app/BuildConfig.h"
#include "app/Registry.h"
#include "app/events/PlayerEvents.h"
#include "app/events/StoreEvents.h"
#include "app/manager/GameManager.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/module/common/figures/GAFSprite.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/icons/Numbers.h"
#include "app/module/store/vip/LevelPieces.h"
#include "app/module/store/vip/Options.h"
#include "app/services/town/MainService.h"
#include "engine/text/Label.h"
#include "engine/ui/Bar.h"

namespace game::vip {

using namespace engine;
using common::GAFSprite;

namespace {

/// The lowest level in a range whose rewards wait.
std::optional<int> waitingLevel(int from, int to) {
    // A range with from above to, such as (0, -1) to the left of page 0, runs no step and finds
    // nothing, so callers need no check at the ends.
    for (int level = from; level <= to; ++level)
        if (ixo.ms->getVipRewardState(level) == VipRewardState::WAITING) return level;
    return {};
}

void addEffect(Node& holder, const std::string& name, bool withTwin = false) {
    common::playIn(holder, "View/NewVipUI", name, {.has_add = withTwin});
}

void lightArrow(const Node& holder, bool lit) {
    common::childOf<GAFSprite>(holder)->playSequence({{lit ? "2" : "1", true}});
}

}  // namespace

void VipInfoController::viewDidLoad() {
    addEffect(view().get("leftNode"), "arrow", true);
    addEffect(view().get("rightNode"), "arrow", true);
    addEffect(view().get("closedBox"), "normal");
    addEffect(view().get("litBox"), "light2");
    addEffect(view().get("litBox"), "light", true);
    view().get("expText").add(make<common::ImageNumber>(common::NumberOptions{.font = "normal"}));
    view().get("payButton").setVisible(build.PAY_ENABLE);

    view().click("leftButton", [this] { showPage(page_ - 1); });
    view().click("rightButton", [this] { showPage(page_ + 1); });
    view().click("payButton", [] { ixo.game->loadUI(VIP_PAY); });
    view().click("boxButton", [this] { ixo.game->openUI(VIP_REWARD, {.vip_level = page_}); });
}

void VipInfoController::init() {
    const int own = ixo.user->role.vip_level;
    // An index from the arguments wins, and one out of range is harmless, as showPage clamps it.
    showPage(arguments(VIP_INFO).index.value_or(waitingLevel(0, own).value_or(own)));
}

// A new level turns to that level's page, while claimed rewards only redraw the page in view, so
// the player keeps his place.
void VipInfoController::onEnter() {
    ixo.evt->regist(this, UPDATE_VIP, [this] { showPage(ixo.user->role.vip_level); });
    ixo.evt->regist(this, UPDATE_VIP_REWARD, [this] { showPage(page_); });
}

void VipInfoController::showPage(int level) {
    page_ = std::clamp(level, 0, VIP_MAX);
    updateButtonState();
    updateFruits();
    updateFace();
    updateVipDes();
}

void VipInfoController::updateButtonState() {
    for (const char* part : {"leftButton", "leftNode"}) view().get(part).setVisible(page_ > 0);
    for (const char* part : {"rightButton", "rightNode"})
        view().get(part).setVisible(page_ < VIP_MAX);
    lightArrow(view().get("leftNode"), waitingLevel(0, page_ - 1).has_value());
    lightArrow(view().get("rightNode"), waitingLevel(page_ + 1, VIP_MAX).has_value());
}

void VipInfoController::updateFruits() {
    const VipRewardState state = ixo.ms->getVipRewardState(page_);
    view().get("boxNode").setVisible(page_ > 0);
    view().get("noBox").setVisible(page_ == 0);
    view().get("closedBox").setVisible(state == VipRewardState::AHEAD);
    view().get("litBox").setVisible(state == VipRewardState::WAITING);
    view().get("openBox").setVisible(state == VipRewardState::CLAIMED);
}

void VipInfoController::updateFace() {
    const RoleData& role = ixo.user->role;
    showLevel(view(), page_);
    view().get("curIcon").setVisible(page_ == role.vip_level);

    // Progress shows only from the player's own page on, and not once he has the top level. At
    // level 3, pages 0 to 2 give thanks, and page 5 shows the goal of level 6.
    const bool ahead = build.PAY_ENABLE && page_ >= role.vip_level && role.vip_level < VIP_MAX;
    view().get("progress").setVisible(ahead);
    view().get("thanks").setVisible(!ahead);
    if (!ahead) return;
    // The last page has no next level, so its own level stays the goal.
    const int next = std::min(page_ + 1, VIP_MAX);
    const int64_t goal = vipThreshold(*ixo.data, next);
    view().get<Label>("nowText").setText(ixo.text("vip.level_word") + std::to_string(next) + ":");
    showMissingScore(view().get("payText"), next);
    // The score is capped at the goal so that the bar ends at 100. The division is between
    // integers: 150 of 400 gives 37, not 37.5.
    view().get<Bar>("expbar").setPercent(double(std::min(role.vip_score, goal) * 100 / goal));
    common::childOf<common::ImageNumber>(view().get("expText"))
        ->setNum(std::to_string(role.vip_score) + ":" + std::to_string(goal));
}

void VipInfoController::updateVipDes() {
    std::vector<std::string> lines = privilegesOf(page_);
    if (!build.PAY_ENABLE) dropRechargeLine(lines);
    showPrivileges(view(), lines);
}

}  // namespace game::vip
