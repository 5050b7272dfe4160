/*
 * Turns a ring of items by whole degrees. setCoverParams() lays them out and puts a node over the
 * panel that hears touches and runs glide() each frame. While a finger drags, draw() shows angles_
 * plus a turn in shown_ and leaves angles_ alone; release() then has coverRotateTo() take shown_
 * over as the new rest and set left_, which glide() uses up.
 */
#include "app/components/CoverRotater.h"

#include <cmath>

#include "engine/scene/Touches.h"

namespace game {

using namespace engine;

namespace {

constexpr double DRAG_FACTOR = 0.2;  // degrees a point
constexpr double DRAG_BEGINS = 25;
constexpr int SNAP_SPEED = 3;
constexpr double LEAST_SCALE = 0.6, DARKEST = 0.8;
constexpr int MASK_Z = 10'000;

// The remainder keeps its sign in C++: -90 stays -90 at first and then becomes 270.
int normal(int angle) {
    const int rest = angle % 360;
    return rest < 0 ? rest + 360 : rest;
}

}  // namespace

CoverRotater::~CoverRotater() {
    // The panel holds the mask too, and its callbacks point to this ring.
    if (mask_) mask_->remove();
}

void CoverRotater::setCoverParams(Params params) {
    params_ = std::move(params);
    selected_.reset();
    left_ = 0;
    angles_.clear();
    const int count = int(params_.center_items.size());
    // Four items stand at 270, 0, 90 and 180. With none the loop doesn't run, so there is no
    // division by 0.
    for (int i = 0; i < count; ++i) angles_.push_back(normal(FRONT + i * (360 / count)));
    if (mask_) mask_->remove();
    mask_ = std::make_shared<Node>();
    // Takes touches that begin inside the panel, but doesn't swallow them, so that the items still
    // hear taps.
    mask_->setTouchListener({.began =
                                 [this](const Touch& touch) {
                                     return params_.touch_panel->containsScreenPoint(touch.start);
                                 },
                             .moved = [this](const Touch& touch) { drag(touch); },
                             .ended = [this](const Touch& touch) { release(touch); },
                             .cancelled = [this](const Touch& touch) { release(touch); },
                             .swallow = false});
    mask_->perFrame([this] { glide(); });
    params_.touch_panel->add(mask_, MASK_Z);
    shown_ = angles_;
    for (int i = 0; i < count; ++i) place(*params_.center_items[size_t(i)], angles_[size_t(i)]);
}

/// Answers how near the item is: 0 at the back.
double CoverRotater::place(Node& item, int angle) const {
    const double v = params_.v_radius;
    // In front, at 270 degrees, y is -v and near is 1; at the back, at 90, near is 0. The scale
    // goes from 1 down to 0.4 accordingly.
    const double y = std::sin(radians(angle)) * v, z = v - y, near = z / (2 * v);
    item.setPosition(std::cos(radians(angle)) * params_.h_radius, y);
    item.setScale(near < LEAST_SCALE ? std::min(near + 0.4, LEAST_SCALE) : std::min(near, 1.0));
    if (item.z() != int(z)) item.setZ(int(z));
    if (Node* const mask = item.find("maskImage"))
        mask->setOpacity(255 * std::min(1 - near, DARKEST));
    return z;
}

void CoverRotater::draw(int turn) {
    double nearest = 0;
    std::optional<int> front;
    for (size_t i = 0; i < angles_.size(); ++i) {
        shown_[i] = normal(angles_[i] + turn);
        const double z = place(*params_.center_items[i], shown_[i]);
        if (z <= nearest) continue;
        nearest = z;
        front = int(i);
    }
    // onSelected hears of changes only; after setCoverParams() the first draw tells the front
    // item.
    if (front == selected_) return;
    selected_ = front;
    if (params_.onSelected && front) params_.onSelected(*front);
}

// ---- turning -----------------------------------------------------------------------------------

int CoverRotater::nearestOpen() const {
    int best = 0, least = 360;
    for (int i = 0; i < int(angles_.size()); ++i) {
        const int way = std::abs(FRONT - angles_[size_t(i)]);
        if (way >= least || (params_.open && !params_.open(i))) continue;
        best = i;
        least = way;
    }
    return best;
}

void CoverRotater::coverRotateTo(std::optional<int> index, bool animate) {
    angles_ = shown_;
    const int target = index.value_or(nearestOpen());
    if (target < 0 || target >= int(angles_.size())) return;
    // An item at 0 gives 90 and turns back by 90; one at 180 gives 270 and turns on by 90: the
    // shorter way.
    const int turn = normal(angles_[size_t(target)] - FRONT);
    speed_ = turn > 180 ? SNAP_SPEED : -SNAP_SPEED;
    left_ = turn > 180 ? 360 - turn : turn;
    if (!animate && left_ > 0) {
        draw(speed_ > 0 ? left_ : -left_);
        angles_ = shown_;
        left_ = 0;
    }
    if (params_.onRotateTo) params_.onRotateTo(target);
}

void CoverRotater::glide() {
    if (left_ <= 0) return;
    // The last step may be shorter, so that the item stops at exactly FRONT, as inFront() needs.
    const int step = std::min(left_, SNAP_SPEED);
    left_ -= step;
    for (int& angle : angles_) angle = normal(angle + (speed_ > 0 ? step : -step));
    draw(0);
}

void CoverRotater::drag(const Touch& touch) {
    const double way = touch.position.x - touch.start.x;
    if (std::abs(way) <= DRAG_BEGINS) return;
    // The item under the finger shall not take it for a tap.
    touches::takeOver(touch.finger, *params_.touch_panel);
    // Stops a glide, which would move angles_ under the finger.
    left_ = 0;
    draw(int(std::floor(way * DRAG_FACTOR)));
}

void CoverRotater::release(const Touch& touch) {
    if (std::abs(touch.position.x - touch.start.x) > DRAG_BEGINS) coverRotateTo();
}

}  // namespace game
