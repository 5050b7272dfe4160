#pragma once

#include <array>
#include <functional>
#include <optional>

#include "engine/scene/Node.h"

namespace game::summon {

struct CarouselOptions {
    int index = 1;  ///< in front at first
    /// Told of the item in front after every move, changed or not.
    std::function<void(int index)> onSelected = {};
};

/// Two items on a ring, 700 x 300. A drag turns it, a tap brings an item to the front, and it comes
/// to rest with one of them there. Items count from 1.
class Carousel : public engine::Node {
public:
    /// The second half of construction, for `make`.
    void start() { moveEggsByIndex(options_.index); }

    /// At once. Odd numbers stand for the first item, even ones for the second.
    void moveEggsByIndex(int index);
    /// Frozen, it takes no drags and no taps.
    void disable() { staticMode_ = true; }
    void enable() { staticMode_ = false; }

    int frontEgg() const { return frontEgg_; }
    /// Of the first item, in degrees.
    double angle() const { return v_; }

    const char* kind() const override { return "carousel"; }

protected:
    static constexpr int ITEMS = 2;
    struct Ring {
        double radius;
        double tilt;  ///< of its plane, in degrees
        double depthShift;
        double offset;  ///< degrees by which the front item rests beside the middle
        double eye;     ///< how high up the ring is seen from
    };
    Carousel(Ring ring, CarouselOptions options);

    /// 173 x 233; it stands on the ring with the middle of its lower edge.
    engine::Node& item(int index) const { return *items_.at(size_t(index) - 1); }
    /// Turns to an item by the shorter way, then calls back.
    void turnTo(int index, std::function<void()> done = {});
    /// Nothing moves: the angle makes up for it.
    void setOffset(double offset);

    virtual void placed(int /*index*/, double /*depth*/) {}
    virtual void frontChanged() {}

private:
    void moveEggs(double base);
    void listen(engine::Node& node, std::optional<int> index);
    void released(std::optional<int> tapped);
    void startBounce(double by, std::function<void()> done = {});

    Ring ring_;
    CarouselOptions options_;
    std::array<engine::Node*, ITEMS> items_{};
    double v_ = 0;
    int frontEgg_ = 0;
    bool staticMode_ = false;
    std::optional<double> pressedAt_;  ///< the angle, while a finger is on it
    engine::ActionId bounce_;
};

}  // namespace game::summon
