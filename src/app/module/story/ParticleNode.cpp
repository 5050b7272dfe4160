/*
 * Fades the emission of a particle system by a repeating timer, which a reset or a new fade-out
 * stops first, so that two never count strength_ down together.
 */
#include "app/module/story/ParticleNode.h"

#include <algorithm>

#include "engine/base/Errors.h"

namespace game::story {

void ParticleNode::resetSystem() {
    stop(fading_);
    strength_ = style().total;
    reset();
}

void ParticleNode::fadeOut(std::function<void()> done) {
    stop(fading_);
    fading_ = every(0.1, [this, done = std::move(done)] {
        strength_ = std::max(0, strength_ - 2);
        // The floor of 0.001 keeps a life of zero from dividing by zero.
        setRate(strength_ / std::max(style().life.value, 1e-3));
        if (strength_ > 0) return;
        const auto faded = done;  // the timer's own copy ends with it
        stop(fading_);
        engine::callBack(faded);
    });
}

}  // namespace game::story
