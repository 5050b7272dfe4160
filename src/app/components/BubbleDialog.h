#pragma once

#include <functional>
#include <string>

#include "engine/scene/Node.h"

namespace game {

/// What somebody says, in a bubble that goes by itself. Its position is where the bubble points to.
/// It stands on the other side as soon as a button or the screen's edge hides less of it there.
class BubbleDialog : public engine::Node {
public:
    struct Options {
        std::string msg;                      ///< may have marks: see RichLabelText
        int dir = 1;                          ///< 2: to the left of its place, else to the right
        double clear = 1;                     ///< seconds until it goes
        std::function<void()> callback = {};  ///< it goes now
        double widest = 250;                  ///< a line
    };
    explicit BubbleDialog(Options options);

    bool covers(engine::Vec2 screenPoint) const { return back_->containsScreenPoint(screenPoint); }

    const char* kind() const override { return "bubble"; }

private:
    void entered() override { standWhereItCanBeRead(); }
    void standWhereItCanBeRead();
    int hiddenPoints() const;
    void turn();

    bool left_;
    engine::Node *back_ = nullptr, *words_ = nullptr;
};

}  // namespace game
