/*
 * Drives a two-row menu through folding and unfolding, and connects its buttons to screens, red
 * points and guides. viewDidLoad must have built the rows and notices before onEnter uses them. A
 * click on the hand sets moving_ and picks the direction; after an unfold, waiting news are
 * revealed one by one. onOpenComplete or onCloseComplete then clears moving_, so a path that ended
 * in neither would leave the hand without effect. An animated unfold also takes the UI lock, which
 * opening_ records.
 */
#include "app/module/town/main/menu/MenuUIController.h"

#include <algorithm>
#include <utility>

#include "app/Registry.h"
#include "app/components/ReminderRender.h"
#include "app/events/ChallengeEvents.h"
#include "app/events/PlayerEvents.h"
#include "app/events/TownEvents.h"
#include "app/manager/GameManager.h"
#include "app/manager/LayerManager.h"
#include "app/manager/ModuleUtils.h"
#include "app/model/story/EventTriggerManager.h"
#include "app/module/social/chat/Options.h"
#include "app/module/town/main/Scene.h"
#include "app/module/town/main/menu/Features.h"
#include "app/module/town/main/menu/MainFaceUI.h"
#include "app/module/town/main/menu/MainMoneyUI.h"
#include "app/services/PointUtils.h"
#include "app/services/ReminderChecker.h"
#include "app/services/heroes/InheritData.h"

namespace game::town {

using namespace engine;

namespace {

constexpr std::pair<const char*, MenuDot> POINTS[] = {
    {"characterNode", MenuDot::MenuChar},  {"petNode", MenuDot::MenuPet},
    {"achNode", MenuDot::MenuHall},        {"taskNode", MenuDot::MenuTask},
    {"summonNode", MenuDot::MenuSummon},   {"boxesNode", MenuDot::MenuSummonEx},
    {"pvpNode", MenuDot::MenuPvp},         {"chatNode", MenuDot::MenuChat},
    {"activityNode", MenuDot::MenuActive}, {"vipExpNode", MenuDot::MenuVip},
    {"vipsNode", MenuDot::ActivityFirst},
};

constexpr double FAINT = 0.3 * 255;

}  // namespace

void MenuUIController::viewDidLoad() {
    ixo.point->initData();
    updatePoint();
    view().content().add(make<MainFaceUI>());
    view().content().add(make<MainMoneyUI>());
    // Built in place, because its callbacks keep a pointer to the object itself.
    notices_.emplace(view(), weakly(this, [this] { checkAutoClose(); }));
    initNav();
}

void MenuUIController::init() {
    ReminderRender::of(view().get("pveNode").get("button")).check(checker::checkPve());
}

void MenuUIController::initNav() {
    // Both rows must exist before the loop, where rowOf dereferences them.
    bottom_.emplace(view().get("HLine"), MenuRow::LEFTWARDS);
    right_.emplace(view().get("VLine"), MenuRow::UPWARDS);
    for (const Feature& feature : features()) {
        ixo.module->regist(feature.screen);
        Node& item = view().get(feature.item);
        rowOf(feature).add(item);
        // The handler keeps a reference to the feature, so features() has to hand out entries that
        // outlive the menu's clicks.
        view().clicks().setClick(item.get("button"), [this, &feature] {
            checkAutoClose();
            feature.open();
        });
    }
    view().clicks().setClick(view().get("chatNode").get("button"),
                             [] { ixo.game->openUI(chat::CHAT); });

    playMenuEffect(view().get("menuHand2"), "zhujiemianyuanqiu3");
    playMenuEffect(view().get("menuOpenIcon"), "zhujiemianyuanqiu2");
    playMenuEffect(view().get("menuOpenEffect"), "zhujiemianyuanqiu1_Add");
    view().click("menuHand", [this] { onMenuHandClick(); });

    // The queue is filled before the first unfold, which consumes it. As nav_state_ starts as
    // CLOSED, the call below unfolds, without animation or UI lock.
    const ModuleUtils::Entries news = ixo.module->getNews();
    news_.assign(news.begin(), news.end());
    onMenuHandClick(false);
}

MenuRow& MenuUIController::rowOf(const Feature& feature) {
    return *(feature.row == Feature::BOTTOM ? bottom_ : right_);
}

void MenuUIController::onEnter() {
    ixo.evt->regist(this, UPDATE_POINT_DATA, [this] { updatePoint(); });
    for (const Event<>& event :
         {GROW_LEADER_UPSTAR, GROW_PET_ADD, PVP_UPDATE_RANK, HUNTING_UPLEVEL})
        ixo.evt->regist(this, event, [] { ixo.inherit->updateState(); });
    notices_->listen();
}

void MenuUIController::onExit() {
    if (std::exchange(opening_, false)) ixo.layers->unlockUI("menu.exit");
    // Pairs with the registration in initNav.
    for (const Feature& feature : features()) ixo.module->unregist(feature.screen);
}

void MenuUIController::onLoginSuccess() {
    ixo.point->initData();
    updatePoint();
}

void MenuUIController::updatePoint() {
    for (const auto& [item, dot] : POINTS)
        ixo.point->updateMenuPoint(view().get(item).get("point"), dot);
}

// ---- for stories and guides --------------------------------------------------------------------

void MenuUIController::setMenuVisible(bool visible) {
    view().setVisible(visible);
    ixo.evt->post(WEAK_GUIDE_ENABLE, {visible});
}

Controller::GuideButton MenuUIController::getGuideButton(std::string_view name) {
    if (name == "go_btn") return {&view(), ixo.trigger->townStory().goButton()};
    // A feature may have no guide name; the null test comes first because a string_view must not
    // be compared with a null pointer. An unknown name yields an empty GuideButton.
    for (const Feature& feature : features())
        if (feature.guide && name == feature.guide)
            return {&view(), &view().get(feature.item).get("button")};
    return {};
}

void MenuUIController::checkAutoClose() {
    // The flag is spent by the first choice, even if the menu is closed by then, so a second
    // choice folds nothing.
    if (std::exchange(autoclose, false) && nav_state_ == NavState::OPENED) onMenuHandClick();
}

// ---- folding -----------------------------------------------------------------------------------

void MenuUIController::onMenuHandClick(bool animated) {
    // Sets the flag and learns in one step whether a move was already under way.
    if (std::exchange(moving_, true)) return;
    nav_state_ == NavState::OPENED ? fold(animated) : unfold(animated);
}

void MenuUIController::unfold(bool animated) {
    nav_state_ = NavState::OPENED;
    showHand(true);
    // Waits for the longer row: five and three items answer 0.5 and 0.3 seconds, so news start
    // after 0.5.
    const double seconds = std::max(bottom_->unfold(animated), right_->unfold(animated));
    if (!animated) return activeButton();
    opening_ = true;
    ixo.layers->lockUI("menu.open");
    after(seconds, [this] { activeButton(); });
}

void MenuUIController::fold(bool animated) {
    nav_state_ = NavState::CLOSED;
    // Posted before the buttons go, whereas an unfold posts its own value once it is complete.
    ixo.evt->post(WEAK_GUIDE_ENABLE, {false});
    showHand(false);
    right_->fold(animated);
    const double seconds = bottom_->fold(animated);
    if (!animated) return onCloseComplete();
    after(seconds, [this] { onCloseComplete(); });
}

/// The hand's plus turns into a cross, and rays wheel behind it.
void MenuUIController::showHand(bool opened) {
    view().get("menuOpenEffect").setVisible(opened);
    Node& icon = view().get("menuOpenIcon");
    // Ends an unfinished turn before the next one starts. A plus looks the same after 90 degrees,
    // so 135 shows it as a cross.
    icon.stopActions();
    icon.run(act::rotateTo(0.2, opened ? 135 : 0).ease("bounceOut"));

    Node& rays = view().get("menuOpenBg");
    // Ends the endless actions of the last opening, which would otherwise pile up. The two started
    // below run side by side: a pulse of two seconds and a full turn in ten.
    rays.stopActions();
    rays.setRotation(0);
    rays.setOpacity(FAINT);
    rays.setVisible(opened);
    if (!opened) return;
    rays.run(act::forever(act::sequence(act::fadeIn(1), act::fadeTo(1, FAINT))));
    rays.run(act::forever(act::rotateBy(10, -360)));
}

void MenuUIController::activeButton() {
    // Starts one reveal and returns; its callback enters here again for the next. Given an unknown
    // screen and then a known one, the first is dropped and the second revealed, and the following
    // call finds the queue empty and completes the unfold.
    while (!news_.empty()) {
        const auto feature = std::ranges::find_if(
            features(), [this](const Feature& each) { return each.screen == news_.front(); });
        // Popped after the search, whose predicate reads the front, but before the test below, so
        // that an unmatched name cannot keep the loop going.
        news_.pop_front();
        if (feature == features().end()) continue;
        return rowOf(*feature).reveal(view().get(feature->item), [this] { activeButton(); });
    }
    nextFrame("opened", [this] { onOpenComplete(); });
}

void MenuUIController::onOpenComplete() {
    // False after an unfold without animation, which took no lock.
    if (std::exchange(opening_, false)) ixo.layers->unlockUI("menu.open");
    guide().setGuideStatus(GuideStatus::MAIN_MENU_OPENED);
    ixo.evt->post(WEAK_GUIDE_ENABLE, {menuVisible()});
    // Cleared before the handler runs, so the handler may itself click the hand. handle_ is
    // emptied before the call too, which lets the handler set a successor that is kept.
    moving_ = false;
    if (const auto handle = std::exchange(handle_, nullptr)) handle(NavState::OPENED);
}

void MenuUIController::onCloseComplete() {
    moving_ = false;
    // Calls a copy, since the handler may replace handle_ while it is running. The handler stays
    // in place for later folds.
    if (const auto handle = handle_) handle(NavState::CLOSED);
}

}  // namespace game::town
