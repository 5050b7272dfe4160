#pragma once

#include <functional>
#include <memory>
#include <string>

#include "app/config/table/Values.h"
#include "app/extension/mvc/View.h"
#include "app/module/story/talks/SpeakerBubble.h"

namespace game::common {
class GAFSprite;
}

namespace game::story {

/// What one step of a guide shows.
struct LightOptions {
    enum Mode { POINTING, TALKING, IMAGING };
    Mode mode = POINTING;
    std::weak_ptr<engine::Node> button = {};  ///< without one, the hand is in the screen's middle
    /// Called once: for the touch that ends a talk or picture, or for any in a weak step.
    std::function<void()> callback = {};
    bool weak = false;  ///< every touch reaches the screen
    int64_t cid = 0;    ///< the speaker; 0 for the usual one
    TextId Talk = {};
    bool talk_right = false;  ///< of a talk; beside a hand the speaker stands opposite the target
    std::string Image = {};
};

/// The part of a button that a guided touch must hit, on the screen: all but a narrow rim.
engine::Rect getUIGuideRect(const engine::Node& button);
/// How the hand is turned, clockwise from pointing down, so that it stays on the screen.
double calcRotate(engine::Vec2 point, engine::Size screen);

/// What the player sees of a guide: a hand on the target, a speaker with a bubble, or a picture. It
/// lies over a screen, and lets only the touches on the target through.
class GuideLightLayer : public View {
public:
    GuideLightLayer();

    void next(LightOptions step);
    /// Shows nothing; after a strong step it takes all touches until the next one.
    void clear();

    /// It shows a step, and waits for the player.
    bool asking() const { return !locked_ && shown(); }
    /// Where the player is to touch, on the screen.
    const engine::Rect& rect() const { return rect_; }
    /// How often he has touched it in this step of a strong guide.
    int hits() const { return hits_; }

private:
    /// The hand stays on its target, which may still be sliding in.
    void rotateHand();
    void assist();
    bool onTouchBegan(engine::Vec2 point);

    LightOptions step_;
    engine::Rect rect_;
    bool locked_ = true;
    int hits_ = 0;
    std::shared_ptr<common::GAFSprite> hand_;
    std::shared_ptr<story::SpeakerBubble> speaker_;
    engine::TimerId following_;
};

}  // namespace game::story
