#pragma once

#include <functional>
#include <string>

#include "app/config/Facing.h"
#include "engine/scene/Node.h"

namespace game {

/// Scripts say 2 for a bubble to the left of its place.
constexpr Facing bubbleSideOf(int dir) { return dir == 2 ? Facing::LEFT : Facing::RIGHT; }

/// What somebody says, in a bubble that goes by itself. Its position is where the bubble points to.
/// It stands on the other side while the screen's edge would cut off its words.
class BubbleDialog : public engine::Node {
public:
    struct Options {
        std::string msg;                      ///< may have marks: see RichLabelText
        Facing dir = Facing::RIGHT;           ///< on which side of its place it stands
        double clear = 1;                     ///< seconds until it goes
        std::function<void()> callback = {};  ///< it goes now
        double widest = 250;                  ///< a line
    };
    explicit BubbleDialog(Options options);

    bool covers(engine::Vec2 screenPoint) const { return back_->containsScreenPoint(screenPoint); }

    const char* kind() const override { return "bubble"; }

private:
    void entered() override { standOnTheScreen(); }
    void standOnTheScreen();
    void standTo(bool left);
    double cutOff() const;

    const bool left_;  ///< the side that it was given
    engine::Node *back_ = nullptr, *words_ = nullptr;
};

}  // namespace game
