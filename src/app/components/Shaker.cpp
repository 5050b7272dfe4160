/*
 * Shakes one node at a time: a timer throws it off its place at random and a short move brings it
 * back, until the time runs out. jitter() stands apart from this state.
 */
#include "app/components/Shaker.h"

#include "app/Service.h"
#include "engine/base/Random.h"

namespace game {

using namespace engine;

void Shaker::shake(const NodePtr& node, ShakeOptions options) {
    if (!node) return;
    // Puts a node still shaking back and calls its done, before start_ is read; else a position in
    // mid-shake would become its place.
    stopShake();
    target_ = node;
    start_ = node->position();
    done_ = std::move(options.done);
    const double seconds = 1 / options.stepsPerSecond;
    timers_.every(seconds, [=, this] { step(options.amplitude, seconds); });
    timers_.once(options.time, [this] { stopShake(); });
}

void Shaker::step(Vec2 amplitude, double seconds) {
    const NodePtr node = target_.lock();
    if (!node) return stopShake();
    const auto offset = [](double range) {
        // A range of 20 gives whole points up to 10 either way.
        return double(random(int64_t(-range / 2), int64_t(range / 2)));
    };
    node->stop(moveBack_);
    node->setPosition(start_ + Vec2{offset(amplitude.x), offset(amplitude.y)});
    moveBack_ = node->run(act::moveTo(seconds, start_));
}

void Shaker::stopShake() { end(true); }

void Shaker::dispose() { end(false); }

void Shaker::end(bool moveBack) {
    timers_.stopAll();
    if (const NodePtr node = std::exchange(target_, {}).lock()) {
        node->stop(moveBack_);
        if (moveBack) node->setPosition(start_);
    }
    // Taken out first, so that it is called once and may begin another shake.
    if (const auto done = std::exchange(done_, {})) done();
}

void Shaker::jitter(Node& node, double time, Vec2 offset) {
    // Moves "by" add up, so that quick blows don't push a figure off its place.
    node.run(act::sequence(act::moveBy(time / 2, offset), act::moveBy(time / 2, offset * -1)));
}

const Service shaker{&Registry::shaker};

}  // namespace game
