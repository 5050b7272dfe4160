/*
 * Turns a ring of items by drag or tap and draws it in perspective. Every turn ends in moveEggs,
 * which places the items from one angle in degrees, v_, and reports the front one. Touches and
 * bounces both write v_, so a new touch or turn first stops the running bounce.
 */
#include "app/module/goods/summon/Carousel.h"

#include <cmath>

#include "app/extension/Ex.h"
#include "engine/base/Errors.h"

namespace game::summon {

using namespace engine;

namespace {

constexpr Size SIZE{700, 300}, ITEM_SIZE{173, 233};
constexpr Vec2 MIDDLE{350, 80};
constexpr double STEP = 180, BOUNCE_SECONDS = 0.5;
constexpr double EYE_DISTANCE = 554;
constexpr double TAP_REACH = 12;  ///< a finger that moves farther drags

/// From 0 up to, but without, the divisor.
double modulo(double x, double divisor) { return x - divisor * std::floor(x / divisor); }

}  // namespace

Carousel::Carousel(Ring ring, CarouselOptions options) : ring_(ring), options_(std::move(options)) {
    setSize(SIZE);
    // The background listens without an index, so a tap there selects no item but can still start
    // a drag.
    listen(*this, {});
    for (int index = 1; index <= ITEMS; ++index) {
        const NodePtr node = ex::node(
            op().name("egg_" + std::to_string(index)).size(ITEM_SIZE).anchor(CENTER_BOTTOM));
        add(node);
        items_[size_t(index) - 1] = node.get();
        listen(*node, index);
    }
}

// ---- where the items stand ---------------------------------------------------------------------

void Carousel::moveEggsByIndex(int index) {
    stop(bounce_);
    moveEggs(-(index - 1) * STEP);
}

// The items stand upright on the tilted plane, so only their feet are put into perspective.
void Carousel::moveEggs(double base) {
    int front = 0;
    double least = 0;
    for (int index = 1; index <= ITEMS; ++index) {
        // The nearest point is at -90 degrees, where the sine is -1. With offset 0, base -180
        // brings item 2 there: -180 + 180 - 90.
        const double theta = radians(base + STEP * (index - 1) + ring_.offset - 90);
        const double depth = ring_.radius * (1 + std::sin(theta)) - ring_.depthShift;
        const double along = (depth - SIZE.height) / 2, tilt = radians(ring_.tilt);
        // An item with along 0 keeps its size; where along times the sine is -554, the scale is
        // one half.
        const double scale = EYE_DISTANCE / (EYE_DISTANCE - along * std::sin(tilt));
        Node& node = item(index);
        node.setPosition(MIDDLE.x + ring_.radius * std::cos(theta) * scale,
                         ring_.eye + (MIDDLE.y + along * std::cos(tilt) - ring_.eye) * scale);
        node.setScale(scale);
        // Nearer items cover farther ones: depth 0 gives 1000, depth 200 gives 800.
        node.setZ(1000 - int(std::lround(depth)));
        placed(index, depth);
        // At equal depth, as at base 90 with offset 0, the margin lets the lower index win instead
        // of rounding noise.
        if (front == 0 || depth < least - 1e-6) front = index, least = depth;
    }
    v_ = base;
    // The new state is stored before either callback runs; onSelected hears of each move,
    // frontChanged only of a new front.
    if (std::exchange(frontEgg_, front) != front) frontChanged();
    if (options_.onSelected) options_.onSelected(front);
}

// The sum of v_ and offset stays the same, so nothing jumps: raising the offset from 0 to 30 takes
// 30 from v_.
void Carousel::setOffset(double offset) { v_ += std::exchange(ring_.offset, offset) - offset; }

// ---- turning -----------------------------------------------------------------------------------

void Carousel::turnTo(int index, std::function<void()> done) {
    stop(bounce_);
    // Takes the shorter way round: from 10 to item 1 the remainder is 350, which becomes -10. With
    // no way to go, a bounce still runs if done waits for its end.
    const double way = modulo(-(index - 1) * STEP - v_, 360);
    if (way != 0 || done) startBounce(way > STEP ? way - 360 : way, std::move(done));
}

void Carousel::startBounce(double by, std::function<void()> done) {
    stop(bounce_);
    const auto turn = [this, by, from = v_](Node&, double part) { moveEggs(from + by * part); };
    bounce_ =
        run(act::sequence(act::tween(BOUNCE_SECONDS, turn), act::call([done] { callBack(done); })));
}

void Carousel::listen(Node& node, std::optional<int> index) {
    node.setTouch(true);
    node.onTouch([this, index](TouchPhase phase, const Touch& touch) {
        // Forgetting the press keeps a drag from resuming when static mode ends.
        if (staticMode_) return pressedAt_.reset();
        if (phase == TouchPhase::Began) {
            stop(bounce_);
            pressedAt_ = v_;
        }
        if (!pressedAt_) return;
        const double moved = touch.position.x - touch.start.x;
        // Counted from the angle at the press, one degree for each unit of x, so steps don't add
        // up errors.
        if (phase == TouchPhase::Moved) moveEggs(*pressedAt_ + moved);
        if (phase == TouchPhase::Cancelled) released({});
        if (phase == TouchPhase::Ended)
            released(std::abs(moved) < TAP_REACH ? index : std::nullopt);
    });
}

void Carousel::released(std::optional<int> tapped) {
    pressedAt_.reset();
    if (tapped) return turnTo(*tapped);
    const double past = modulo(v_, STEP);
    // Settles on the nearest multiple of STEP: 200 goes back by 20, 130 goes on by 50. Less than
    // one degree past it is left alone.
    if (past >= 1) startBounce(past > STEP / 2 ? STEP - past : -past);
}

}  // namespace game::summon
