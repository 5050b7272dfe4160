/*
 * Moves one inner node behind a clipping panel and uses that node's position as the scroll offset.
 * Added children go into the inner node, which tells its view when its size or children change.
 * The offset is moved by a drag, by a timed glide or by coasting at speed_; advance() serves the
 * first of these that applies and ends the animation when none does. All of them go through
 * moveTo, which reports each change through offsetChanged.
 */
#include "engine/ui/ScrollView.h"

#include <numeric>

#include "engine/base/Errors.h"
#include "engine/layout/LayoutRules.h"
#include "engine/scene/Touches.h"

namespace engine {

namespace {

constexpr double DRAG_BEGINS = 10;  // points that a finger may stray in a tap
constexpr double PAST_END = 0.5;    // of the finger's way
constexpr double RETURN_SECONDS = 0.25;
// Applied once for each call of coast(), however many seconds that call covers.
constexpr double SLOWDOWN = 0.95;  // a frame
constexpr double SLOWEST = 30;     // points a second

}  // namespace

/// Tells its view what happens to the content.
class ScrollView::Inner : public Node {
public:
    const char* kind() const override { return "inner"; }

protected:
    NodePtr copy() const override { return std::shared_ptr<Node>(new Inner(*this)); }
    void resized() override {
        if (view()) view()->keepPlace();
    }
    void childAdded(Node& child) override {
        if (view()) view()->itemAdded(child);
    }
    void childRemoved(Node& child) override {
        if (view()) view()->itemRemoved(child);
    }

private:
    ScrollView* view() const { return static_cast<ScrollView*>(parent()); }
};

ScrollView::ScrollView(Direction direction, Size size) {
    const auto inner = std::make_shared<Inner>();
    // inner_ is still null, so holder() gives the view itself and the inner node becomes its
    // direct child. Once inner_ is set, holder() leads into the inner node.
    add(inner);
    inner_ = inner.get();
    setTouch(true);
    setClip(true);
    setDirection(direction);
    setSize(size);
}

// The callback and any movement are not taken over. inner_ stays null until childrenCloned()
// points it at the clone's own first child.
ScrollView::ScrollView(const ScrollView& other)
    : Panel(other),
      innerSize_(other.innerSize_),
      start_(other.start_),
      direction_(other.direction_),
      bounce_(other.bounce_) {}

void ScrollView::childrenCloned() { inner_ = children().front().get(); }

void ScrollView::setInnerSize(Size size) {
    innerSize_ = size;
    // The measures depend on innerSize_, so they are chosen anew.
    setDirection(direction_);
}

void ScrollView::setDirection(Direction direction) {
    using Measure = LayoutRules::Measure;
    direction_ = direction;
    LayoutRules& rules = layoutRules(*inner_);
    const auto measure = [&](Direction one) {
        if (innerSize_) return Measure::Own;
        // The directions are bits: Both (3) & Vertical (1) is not 0, so the height follows the
        // content, while Vertical (1) & Horizontal (2) is 0 and the width just fills the view.
        return int(direction) & int(one) ? Measure::FitOrFill : Measure::Fill;
    };
    rules.width.measure = measure(Direction::Horizontal);
    rules.height.measure = measure(Direction::Vertical);
    resized();
}

void ScrollView::resized() {
    if (innerSize_)
        inner_->setSize(
            {std::max(innerSize_->width, width()), std::max(innerSize_->height, height())});
    Panel::resized();
    // The start depends on the view's height too, so the place is set again even if the inner part
    // kept its size.
    keepPlace();
}

void ScrollView::itemAdded(Node&) { layOut(*this); }
void ScrollView::itemRemoved(Node&) { layOut(*this); }

// ---- the offset --------------------------------------------------------------------------------

Vec2 ScrollView::leastOffset() const {
    // Content starts at its top, and y counts upwards. A view of 300 with content of 900 gives y
    // from -600 to 0. With content of 200 both limits are 100, which holds it at the top;
    // limited() relies on least not being above greatest.
    return {std::min(0.0, width() - inner_->width()), height() - inner_->height()};
}

Vec2 ScrollView::greatestOffset() const { return {0, std::max(0.0, height() - inner_->height())}; }

Vec2 ScrollView::limited(Vec2 offset) const {
    const Vec2 least = leastOffset(), greatest = greatestOffset();
    return {std::clamp(offset.x, least.x, greatest.x), std::clamp(offset.y, least.y, greatest.y)};
}

/// The content stays where the player sees it when it grows or shrinks, seen from its start.
void ScrollView::keepPlace() {
    const Vec2 start{0, height() - inner_->height()};
    // When content grows from 900 to 1000 in a view of 300, the start goes from -600 to -700 and
    // an offset of -500 becomes -600, still 100 from the top.
    const Vec2 offset = inner_->position() + start - std::exchange(start_, start);
    // During a drag the limits are left out, or content pulled past its end would jump back under
    // the finger.
    moveTo(dragging_ ? offset : limited(offset));
}

void ScrollView::moveTo(Vec2 offset) {
    if (offset == inner_->position()) return;
    inner_->setPosition(offset);
    offsetChanged();
}

void ScrollView::offsetChanged() { callBack(scrolled_); }

void ScrollView::scrollTo(Vec2 offset, double seconds, Ease ease) {
    // Whatever moved the content before ends here, so a glide and a coast don't compete.
    stopScrolling();
    if (seconds <= 0) return moveTo(limited(offset));
    glide_ = Glide{inner_->position(), limited(offset), 0, seconds, ease};
    setAnimated(true);
}

Vec2 ScrollView::percent() const {
    const Vec2 least = leastOffset(), range = greatestOffset() - least;
    const Vec2 way{-offset().x, offset().y - least.y};
    // With a range of 600 and the offset 150 past the least, this is 25. A direction with nothing
    // to scroll gives 0 instead of a division by zero.
    return {range.x > 0 ? 100 * way.x / range.x : 0, range.y > 0 ? 100 * way.y / range.y : 0};
}

void ScrollView::scrollToPercent(Vec2 percent, double seconds, Ease ease) {
    const Vec2 least = leastOffset(), range = greatestOffset() - least;
    scrollTo({-range.x * percent.x / 100, least.y + range.y * percent.y / 100}, seconds, ease);
}

void ScrollView::stopScrolling() {
    glide_ = {};
    speed_ = {};
}

// ---- the finger --------------------------------------------------------------------------------

void ScrollView::touched(TouchPhase phase, const Touch& touch) {
    switch (phase) {
        case TouchPhase::Began:
            stopScrolling();
            press(touch);
            break;
        case TouchPhase::Moved:
            drag(touch);
            break;
        default:
            // After a drag pressed_ is already empty, so this reports no tap.
            letGo(phase == TouchPhase::Ended ? ItemEvent::Tapped : ItemEvent::Released);
            const double seconds = std::max(1, frames_) * FRAME;
            // Must come before released(): what that moves counts as no longer dragged, which
            // PageView needs to accept a turn.
            dragging_ = false;
            released(std::accumulate(ways_.begin(), ways_.end(), Vec2()) * (1 / seconds));
    }
    Panel::touched(phase, touch);
}

Vec2 ScrollView::allowed(Vec2 way) const {
    return {int(direction_) & int(Direction::Horizontal) ? way.x : 0,
            int(direction_) & int(Direction::Vertical) ? way.y : 0};
}

void ScrollView::drag(const Touch& touch) {
    if (!dragging_) {
        // Only the way in a scrolling direction counts, so a sideways stray in a vertical view
        // leaves the tap alive.
        if (allowed(touch.position - touch.start).length() <= DRAG_BEGINS) return;
        dragging_ = true;
        letGo(ItemEvent::Released);
        touches::takeOver(touch.finger, *this);
        const Vec2 inside = limited(offset());
        // finger_ is where the content would be without resistance. Content caught 20 past an end
        // puts it 40 past, and the halving below gives 20 again, so nothing jumps.
        finger_ = inside + (offset() - inside) * (1 / PAST_END);
        ways_ = {};
        way_ = {};
        frames_ = 0;
        setAnimated(true);
    }
    const Vec2 way = allowed(fromScreen(touch.position) - fromScreen(touch.previous));
    way_ += way;
    finger_ += way;
    const Vec2 inside = limited(finger_);
    // Without bounce the surplus way is dropped, so the content follows at once when the finger
    // turns back.
    if (!bounce_) finger_ = inside;
    moveTo(inside + (finger_ - inside) * PAST_END);
}

void ScrollView::released(Vec2 speed) {
    speed_ = speed.length() < SLOWEST ? Vec2() : speed;
    const Vec2 inside = limited(offset());
    // scrollTo clears speed_, so content let go past an end glides back and doesn't coast.
    if (inside != offset()) scrollTo(inside, RETURN_SECONDS, "sineOut");
    if (speed_ != Vec2()) setAnimated(true);
}

void ScrollView::press(const Touch& touch) {
    dragging_ = false;
    ways_ = {};
    pressed_.reset();
    const auto& items = inner_->children();
    // Searches from the last child to the first, so where items overlap the later one is taken.
    const auto item = std::find_if(items.rbegin(), items.rend(), [&](const NodePtr& node) {
        return node->visible() && node->containsScreenPoint(touch.start);
    });
    if (item == items.rend() || touches::heldBelow(touch.finger, **item)) return;
    pressed_ = *item;
    itemTouched(**item, ItemEvent::Pressed);
}

void ScrollView::letGo(ItemEvent event) {
    // The item may be gone since the press. The shared pointer keeps it alive through both calls,
    // even if a callback removes it.
    const NodePtr item = pressed_.lock();
    pressed_.reset();
    if (!item) return;
    itemTouched(*item, ItemEvent::Released);
    if (event == ItemEvent::Tapped) itemTouched(*item, ItemEvent::Tapped);
}

// ---- by itself ---------------------------------------------------------------------------------

void ScrollView::advance(double seconds) {
    if (dragging_) {
        // Moves the oldest way to the front, where the newest replaces it. A resting finger adds
        // zeros, so a pause before letting go lowers the speed.
        std::rotate(ways_.begin(), ways_.end() - 1, ways_.end());
        ways_.front() = std::exchange(way_, {});
        frames_ = std::min(frames_ + 1, int(ways_.size()));
    } else if (glide_) {
        glide(seconds);
    } else if (speed_ != Vec2()) {
        coast(seconds);
    } else {
        setAnimated(false);
    }
}

void ScrollView::glide(double seconds) {
    Glide& way = *glide_;
    way.time += seconds;
    const bool there = way.time > way.duration - SAME_TIME;
    const Vec2 target =
        there ? way.to : way.from + (way.to - way.from) * way.ease(way.time / way.duration);
    // Cleared before moveTo, so that a callback can start a new scroll without losing it; target
    // is worked out earlier because way refers into glide_.
    if (there) glide_ = {};
    moveTo(target);
}

void ScrollView::coast(double seconds) {
    const Vec2 target = offset() + speed_ * seconds, inside = limited(target);
    // A speed of 600 becomes 570, or 285 when the target lies past an end and bounce is on.
    speed_ = speed_ * SLOWDOWN;
    // Pulled past an end the content brakes hard, and returns.
    if (inside.x != target.x) speed_.x *= bounce_ ? PAST_END : 0;
    if (inside.y != target.y) speed_.y *= bounce_ ? PAST_END : 0;
    if (speed_.length() < SLOWEST) speed_ = {};
    const bool rests = speed_ == Vec2();
    moveTo(bounce_ ? target : inside);
    // Looks at the state again after moveTo, as its callback may have started another movement,
    // which must not be replaced.
    if (rests && speed_ == Vec2() && !glide_ && !dragging_ && bounce_ && inside != target)
        scrollTo(inside, RETURN_SECONDS, "sineOut");
}

}  // namespace engine
