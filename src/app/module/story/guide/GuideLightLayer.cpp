/*
 * Shows one guide step at a time and decides which touches reach the screen below. next resets the
 * layer, stores the step, and starts a touch listener and a per-frame timer that keeps the hand on
 * the target. onTouchBegan then ends a talk or picture, lets touches through, or holds them back
 * with a tip. All of this hangs on step_, rect_ and locked_, which clear puts back to rest only in
 * part.
 */
#include "app/module/story/guide/GuideLightLayer.h"

#include "app/Registry.h"
#include "app/extension/Ex.h"
#include "app/manager/GameManager.h"
#include "app/module/common/figures/GAFSprite.h"
#include "engine/base/Errors.h"
#include "engine/scene/Director.h"

namespace game::story {

using namespace engine;

namespace {

constexpr double RIM = 0.05;  ///< of a button's width and height
constexpr double EDGE = 100;  ///< of the screen, where the hand turns inwards

}  // namespace

// A button of 200 by 100 at (0, 0) gives (10, 5, 180, 90).
Rect getUIGuideRect(const Node& button) {
    const Rect whole = button.screenRect();
    return {whole.x + whole.width * RIM, whole.y + whole.height * RIM, whole.width * (1 - 2 * RIM),
            whole.height * (1 - 2 * RIM)};
}

// Each axis is cut into near edge, middle and far edge, giving index 0, 1 or 2. On a screen of
// 1000 by 600 the point (50, 300) lies in row 1, column 0, so the hand turns by 90. A point off
// the screen gives 0.
double calcRotate(Vec2 point, Size screen) {
    constexpr double ANGLES[3][3] = {{45, 0, 315}, {90, 180, 270}, {135, 180, 225}};  // from below
    if (!Rect{0, 0, screen.width, screen.height}.contains(point)) return 0;
    const auto third = [](double at, double length) { return (at > EDGE) + (at > length - EDGE); };
    return ANGLES[third(point.y, screen.height)][third(point.x, screen.width)];
}

GuideLightLayer::GuideLightLayer()
    : View("View/EventUI/GuideUI.csb", director().screen()),
      hand_(shared(&common::playIn(get("handNode"), "Main", "hand_ani"))),
      speaker_(make<story::SpeakerBubble>()) {
    setName("GuideLightLayer");
    get("speaker").add(speaker_);
    clear();
}

/// Listener and timer are set for each step: they end when a screen goes that carries the layer.
void GuideLightLayer::next(LightOptions step) {
    // Must come first: it stops the old timer before following_ is overwritten, and it locks the
    // layer, which is unlocked just below.
    clear();
    step_ = std::move(step);
    locked_ = false;
    hits_ = 0;
    setTouchListener(
        {.began = [this](const Touch& touch) { return onTouchBegan(touch.position); }});
    following_ = perFrame([this] { rotateHand(); });

    // Without a button the whole screen is the target. rotateHand narrows it to the button, and
    // must run before assist, which picks the speaker's side from rect_.
    rect_ = {0, 0, director().screen().width, director().screen().height};
    rotateHand();
    get("handNode").setVisible(step_.mode != LightOptions::TALKING);
    hand_->startGAF();
    assist();
}

void GuideLightLayer::clear() {
    locked_ = true;
    // Only the callback is dropped; mode, weak and button stay, and onTouchBegan still goes by
    // weak while the layer is locked.
    step_.callback = nullptr;
    stop(following_);
    get("guideImage").removeChildren();
    get("handNode").setVisible(false);
    hand_->stopGAF();
    speaker_->hide();
}

void GuideLightLayer::rotateHand() {
    // When the button is gone, rect_ keeps its last place.
    if (const auto button = step_.button.lock()) rect_ = getUIGuideRect(*button);
    Node& hand = get("handNode");
    hand.setPosition(fromScreen(rect_.centre()));
    hand.setRotation(calcRotate(rect_.centre(), director().screen()));
}

void GuideLightLayer::assist() {
    if (step_.mode == LightOptions::IMAGING)
        ex::sprite(op().img(step_.Image).anchor(CENTER).to(get("guideImage")));
    if (!step_.Talk.id) return;
    const bool left = step_.mode == LightOptions::TALKING
                          ? !step_.talk_right
                          : rect_.centre().x >= director().centre().x;
    speaker_->say({ixo.string(step_.Talk), step_.cid, left, step_.mode == LightOptions::TALKING});
}

bool GuideLightLayer::onTouchBegan(Vec2 point) {
    const auto callback = std::exchange(step_.callback, nullptr);
    // The layer is cleared before the callback runs, so that a next() called from there isn't
    // wiped out afterwards.
    if (!locked_ && step_.mode != LightOptions::POINTING) {
        clear();
        callBack(callback);
        return true;
    }
    // Checked before the lock, so a weak step lets touches through even after clear().
    if (step_.weak) {
        callBack(callback);
        return false;
    }
    if (locked_) return true;
    if (rect_.contains(point)) {
        ++hits_;
        return false;
    }
    ixo.game->showTip(ixo.text("guide.follow_the_light"));
    return true;
}

}  // namespace game::story
