/*
 * Lays one step at a time over the screen: a hand on a target, a picture, or a speaker with a
 * bubble. next() wipes the old step, stores the new one and starts a timer that keeps rect_ and
 * the hand on the target in each frame. onTouchBegan() decides from the mode, locked_ and rect_
 * whether a touch ends the step, passes through or is kept. clear() leaves the layer locked until
 * the next step.
 */
#include "app/module/guide/GuideLightLayer.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/Folders.h"
#include "app/extension/Ex.h"
#include "app/extension/ui/RichLabelText.h"
#include "app/manager/GameManager.h"
#include "app/module/common/figures/CharacterCard.h"
#include "app/module/common/figures/GAFSprite.h"
#include "engine/base/Errors.h"
#include "engine/scene/Director.h"

namespace game::guide {

using namespace engine;
using common::CharacterCard;
using common::CharacterCardOptions;

namespace {

constexpr int64_t USUAL_SPEAKER = 19010005, FOLLOW_THE_LIGHT = 200302;
constexpr double RIM = 0.05;  ///< of a button's width and height
constexpr double EDGE = 100;  ///< of the screen, where the hand turns inwards
constexpr double LINE_WIDTH = 200, NARROWEST_BUBBLE = 74;
constexpr Size BUBBLE_MARGIN{55, 60};
constexpr Vec2 CARD_PLACE{240, 320};
constexpr const char* SIDES[] = {"leftPanel", "rightPanel"};

}  // namespace

// Takes RIM off each side: a button 200 wide at x 100 gives x 110 and width 180.
Rect getUIGuideRect(const Node& button) {
    const Rect whole = button.screenRect();
    return {whole.x + whole.width * RIM, whole.y + whole.height * RIM, whole.width * (1 - 2 * RIM),
            whole.height * (1 - 2 * RIM)};
}

// The comparisons add up to 0 within EDGE of the low end, 1 in between and 2 near the high end. On
// a screen of 1000 by 600, (950, 50) takes row 0, column 2, so 315, and (500, 300) gives 180. A
// point off the screen gets 0.
double calcRotate(Vec2 point, Size screen) {
    constexpr double ANGLES[3][3] = {{45, 0, 315}, {90, 180, 270}, {135, 180, 225}};  // from below
    if (!Rect{0, 0, screen.width, screen.height}.contains(point)) return 0;
    const auto third = [](double at, double length) { return (at > EDGE) + (at > length - EDGE); };
    return ANGLES[third(point.y, screen.height)][third(point.x, screen.width)];
}

GuideLightLayer::GuideLightLayer()
    : View("View/EventUI/GuideUI.csb", director().screen()),
      hand_(common::GAFSprite::show(get("handNode"),
                                    {.url = EFFECT_PATH + std::string("Main/hand_ani/hand_ani.gaf"),
                                     .origin = common::GAFOrigin::CENTER})) {
    setName("GuideLightLayer");
    clear();
}

/// Listener and timer are set for each step: they end when a screen goes that carries the layer.
void GuideLightLayer::next(LightOptions step) {
    // Has to come before the new step is stored, because it drops step_.callback.
    clear();
    step_ = std::move(step);
    locked_ = false;
    hits_ = 0;
    setTouchListener(
        {.began = [this](const Touch& touch) { return onTouchBegan(touch.position); }});
    following_ = perFrame([this] { rotateHand(); });

    // Stands in for the target of a step without a button. It must be set before rotateHand(),
    // which replaces it only while the button lives, and before assist(), which picks the
    // speaker's side by it.
    rect_ = {0, 0, director().screen().width, director().screen().height};
    rotateHand();
    get("handNode").setVisible(step_.mode != LightOptions::TALKING);
    hand_->startGAF();
    assist();
}

void GuideLightLayer::clear() {
    locked_ = true;
    step_.callback = nullptr;
    stop(following_);
    get("guideImage").removeChildren();
    get("handNode").setVisible(false);
    hand_->stopGAF();
    for (const char* side : SIDES) {
        get(side).setVisible(false);
        if (auto* card = get(side).find<CharacterCard>("card")) card->pauseCard();
    }
}

void GuideLightLayer::rotateHand() {
    // Once the button is gone, rect_ and the hand stay at its last place.
    if (const auto button = step_.button.lock()) rect_ = getUIGuideRect(*button);
    Node& hand = get("handNode");
    hand.setPosition(fromScreen(rect_.centre()));
    hand.setRotation(calcRotate(rect_.centre(), director().screen()));
}

void GuideLightLayer::assist() {
    if (step_.mode == LightOptions::IMAGING)
        ex::sprite(op().img(step_.Image).anchor(CENTER).to(get("guideImage")));
    if (!step_.Talk.id) return;
    // The speaker stands across from the target: with the screen's centre at 480, a button at 700
    // gives the left panel. In TALKING the step itself names the side.
    const bool left = step_.mode == LightOptions::TALKING
                          ? !step_.talk_right
                          : rect_.centre().x >= director().centre().x;
    Node& side = get(SIDES[left ? 0 : 1]);
    showBubble(side, left);
    side.setVisible(true);
    showSpeaker(side, left);
}

void GuideLightLayer::showSpeaker(Node& side, bool left) {
    const int64_t speaker = step_.cid ? step_.cid : USUAL_SPEAKER;
    Node& holder = side.get("C_Panel");
    // The same speaker's card is kept from step to step; another speaker gets a new one.
    if (auto* card = holder.find<CharacterCard>("card"); card && card->id() == speaker)
        return card->resumeCard();
    holder.removeChildren();
    const auto card = make<CharacterCard>(
        CharacterCardOptions{.id = speaker, .expand = CharacterCardOptions::WHOLE, .dir = left});
    card->setName("card");
    card->setPosition(CARD_PLACE);
    holder.add(card);
}

/// The bubble grows away from the speaker.
void GuideLightLayer::showBubble(Node& side, bool left) {
    const auto text = ex::richLabel(op().str(ixo.string(step_.Talk))
                                        .name("words")
                                        .fontSize(20)
                                        .strColor(BLACK)
                                        .anchor(LEFT_BOTTOM));
    if (text->getTextWidth() > LINE_WIDTH) {
        text->setWrap(LINE_WIDTH);
        text->setWrap(text->getTextWidth());  // the lines may have become shorter than that
    }
    // A text 10 wide would give 65, so the bubble is held at 74 and the text starts at (74 - 10) /
    // 2 = 32.
    const Size bubble{std::max(text->getTextWidth() + BUBBLE_MARGIN.width, NARROWEST_BUBBLE),
                      text->getTextHeight() + BUBBLE_MARGIN.height};
    side.get("dialog_bg").forceSize(bubble);
    side.get("dialogNode").setX(left ? 0 : -bubble.width);
    Node& holder = side.get("dialog_text");
    holder.setX((bubble.width - text->getTextWidth()) / 2);
    holder.removeChildren();
    holder.add(text);

    Node& goOn = side.get("go_on");
    goOn.setVisible(step_.mode == LightOptions::TALKING);
    goOn.setX(bubble.width / 2);
}

bool GuideLightLayer::onTouchBegan(Vec2 point) {
    // Taken out first, because clear() would drop it. It runs after clear(), so that a callback
    // which calls next() doesn't have its new step wiped.
    const auto callback = std::exchange(step_.callback, nullptr);
    if (!locked_ && step_.mode != LightOptions::POINTING) {
        clear();
        callBack(callback);
        return true;
    }
    // A weak step never holds a touch back, even while the layer is locked.
    if (step_.weak) {
        callBack(callback);
        return false;
    }
    if (locked_) return true;
    // The target gets its touch and the hit is counted; a touch beside it is kept here and
    // answered with a tip.
    if (rect_.contains(point)) {
        ++hits_;
        return false;
    }
    ixo.game->showTip(FOLLOW_THE_LIGHT);
    return true;
}

}  // namespace game::guide
