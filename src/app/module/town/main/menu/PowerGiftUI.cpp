/*
 * Offers free stamina as a parcel that drifts about the middle of the screen until it is tapped.
 * checkShow decides between showGift and hideGift, and setActive switches touch, drift and sound
 * together. A tap leads to claim, which sends the request, and its answer to claimed, which plays
 * the burst and lets the gains fly to the menu. The menu is held weakly, so the gift does not keep
 * it alive.
 */
#include "app/module/town/main/menu/PowerGiftUI.h"

#include <cmath>

#include "app/Registry.h"
#include "app/config/goods/ItemIds.h"
#include "app/manager/IxoAudio.h"
#include "app/manager/connection/CenterRequests.h"
#include "app/model/ResourceSync.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/heroes/LeaderData.h"
#include "app/module/common/figures/GAFSprite.h"
#include "app/module/story/rewards/MainItemFly.h"
#include "app/module/town/main/MainDefine.h"
#include "app/module/town/main/menu/MenuUIController.h"
#include "app/services/town/MainService.h"
#include "engine/base/Random.h"
#include "engine/scene/Director.h"

namespace game::town {

using namespace engine;

namespace {

constexpr int FROM_LEVEL = 10, FROM_HOUR = 9;
constexpr Vec2 REACH{300, 150};  ///< from the screen's centre
constexpr double UNANSWERED_AFTER = 1;

// The level, the lack of an active event and the reached free time must all hold; checkShow adds
// the hour.
bool isgift() {
    return ixo.user->leader.level >= FROM_LEVEL && !ixo.ms->hasActiveEvent() &&
           ixo.time->nowtime() >= ixo.user->role.phypower.next_free_time;
}

}  // namespace

PowerGiftUI::PowerGiftUI(std::weak_ptr<MenuUIController> menu)
    : View("View/Main/PowerGift.csb"), menu_(std::move(menu)) {
    setName("powerGift");
    setVisible(false);
    // Kept after playing, because showGift and claimed play it again. Its completion leads to
    // hideGift, which puts the parcel away after the burst.
    gift_ = common::GAFSprite::show(*this, {.url = MainDefine::gafPath("gift_power/gift_power.gaf"),
                                            .name = "power",
                                            .loop = false,
                                            .remove = false,
                                            .sequence = {{"show", true}},
                                            .origin = common::GAFOrigin::CENTER,
                                            .complete_callback = [this](Node&) { hideGift(); }});
    click("hit", [this] { claim(); });
}

void PowerGiftUI::checkShow() {
    ixo.time->calendar().hour >= FROM_HOUR&& isgift() ? showGift() : hideGift();
}

void PowerGiftUI::clearGift() { setActive(false); }

void PowerGiftUI::setActive(bool active) {
    get("hit").setTouch(active);
    // Stopped in both cases, so that activating twice does not leave two drifts moving the parcel
    // at double speed.
    stop(drifting_);
    if (!active) return ixo.audio->stopCommon(sound::GIFT);
    drifting_ = perFrame([this](double seconds) { drift(seconds); });
    ixo.audio->loopCommon(sound::GIFT);
}

void PowerGiftUI::showGift() {
    setPosition(director().centre() +
                Vec2{double(random(-REACH.x, REACH.x)), double(random(-REACH.y, REACH.y))});
    setActive(true);
    setVisible(true);
    gift_->playSequence({{"show", true}});
}

void PowerGiftUI::hideGift() {
    setActive(false);
    setVisible(false);
    gift_->gotoAndStop(0);
}

void PowerGiftUI::drift(double seconds) {
    const Vec2 away = position() - director().centre();
    // Points the velocity back to the centre instead of flipping it. At 305 to the right a speed
    // of 40 becomes -40 and stays so in the next frame if the parcel is still outside, where a
    // flip would send it out again.
    if (std::abs(away.x) >= REACH.x) velocity_.x = std::copysign(velocity_.x, -away.x);
    if (std::abs(away.y) >= REACH.y) velocity_.y = std::copysign(velocity_.y, -away.y);
    setPosition(position() + velocity_ * seconds);
}

/// A claim that is refused or lost leaves the parcel for another try.
void PowerGiftUI::claim() {
    // Blocks a second tap while the request is out. If no answer has come after one second, the
    // parcel becomes active again; a later answer still goes to claimed.
    setActive(false);
    ixo.audio->playCommon(sound::GIFT_TAKEN);
    after(UNANSWERED_AFTER, [this] { setActive(true); });
    requests::takeFreePhyPower(
        weakly(this, [this](const ResourceSummary& gains) { claimed(gains.gets.phypower); }));
}

void PowerGiftUI::claimed(int64_t stamina) {
    if (!inScene()) return;
    // The wait begun in claim must end here, or touch, sound and drift would return during the
    // burst.
    stopActions();
    setActive(false);
    auto burst = weakly(this, [this] { gift_->playSequence({{"hide"}}); });
    const auto menu = menu_.lock();
    // With no menu to fly to, or nothing gained, the parcel bursts at once. Otherwise the flight
    // starts the burst through its begin_callback.
    if (!menu || stamina <= 0) return burst();
    story::MainItemFly::fly(
        menu->view(), {menu->getOrunIcon(), menu->getDiamondIcon(), menu->getPhypowerIcon()},
        {.id = ITEM_PHYPOWER_ID, .num = stamina, .from = position(), .begin_callback = burst});
}

}  // namespace game::town
