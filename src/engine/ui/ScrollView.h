#pragma once

#include <array>
#include <functional>
#include <optional>

#include "engine/ui/Panel.h"

namespace engine {

enum class Direction : uint8_t { None = 0, Vertical = 1, Horizontal = 2, Both = 3 };

/// A window onto something larger, which the player drags and flings. What is added to the view
/// stands in its inner part; that part moves.
class ScrollView : public Panel {
public:
    explicit ScrollView(Direction direction = Direction::Vertical, Size size = {});

    /// Follows its content and is never smaller than the view, unless its size is set.
    Node& inner() const { return *inner_; }
    void setInnerSize(Size size);

    Direction direction() const { return direction_; }
    virtual void setDirection(Direction direction);
    /// The content can be pulled past its ends.
    void setBounce(bool bounce) { bounce_ = bounce; }
    bool bounce() const { return bounce_; }

    /// The place of the inner part. Vertical: from view height - content height at the top to 0 at
    /// the end. Horizontal: from 0 at the start to view width - content width at the end.
    Vec2 offset() const { return inner_->position(); }
    Vec2 leastOffset() const;
    Vec2 greatestOffset() const;
    /// At once, or over a time; "decelerating" is `out:3`.
    void scrollTo(Vec2 offset, double seconds = 0, Ease ease = "out:3");
    /// 0 to 100 of the way, from the left and from the top.
    Vec2 percent() const;
    void scrollToPercent(Vec2 percent, double seconds = 0, Ease ease = "out:3");
    void scrollToStart(double seconds = 0) { scrollToPercent({0, 0}, seconds); }
    void scrollToEnd(double seconds = 0) { scrollToPercent({100, 100}, seconds); }
    void stopScrolling();

    /// The player's finger moves the content at this moment.
    bool dragging() const { return dragging_; }
    /// Every change of the offset, by hand or by code.
    void onScroll(std::function<void()> callback) { scrolled_ = std::move(callback); }

    const char* kind() const override { return "scroll"; }
    Node& holder() override { return inner_ ? *inner_ : *this; }
    bool scrolls() const override { return true; }
    void touched(TouchPhase phase, const Touch& touch) override;
    void advance(double seconds) override;

protected:
    enum class ItemEvent { Pressed, Released, Tapped };

    ScrollView(const ScrollView& other);
    NodePtr copy() const override { return std::shared_ptr<Node>(new ScrollView(*this)); }
    void childrenCloned() override;
    void resized() override;

    /// Moves the inner part without any limits, and reports it.
    void moveTo(Vec2 offset);
    virtual void offsetChanged();
    /// The finger lets go; the speed is that of the last frames, in points a second.
    virtual void released(Vec2 speed);
    /// Something directly in the inner part was touched, and no button inside it.
    virtual void itemTouched(Node& /*item*/, ItemEvent /*event*/) {}
    virtual void itemAdded(Node& item);
    virtual void itemRemoved(Node& item);
    Vec2 limited(Vec2 offset) const;

private:
    class Inner;
    /// A way to go in a given time.
    struct Glide {
        Vec2 from, to;
        double time, duration;
        Ease ease;
    };

    void keepPlace();
    Vec2 allowed(Vec2 way) const;
    void drag(const Touch& touch);
    void glide(double seconds);
    void coast(double seconds);
    void press(const Touch& touch);
    void letGo(ItemEvent event);

    Node* inner_ = nullptr;
    std::function<void()> scrolled_;
    std::weak_ptr<Node> pressed_;
    std::optional<Size> innerSize_;  ///< when it doesn't follow the content
    std::optional<Glide> glide_;
    std::array<Vec2, 5> ways_;  ///< of the finger in the last frames, the newest first
    Vec2 way_, speed_, finger_, start_;
    int frames_ = 0;
    Direction direction_ = Direction::Vertical;
    bool bounce_ = true, dragging_ = false;
};

}  // namespace engine
