/*
 * Turns a resting finger into walking orders: the touch handlers only keep its last screen
 * position, and update() reads that in every frame.
 */
#include "app/module/town/main/TapToWalk.h"

#include <cmath>

#include "app/module/story/figures/CharacterNPC.h"
#include "app/module/town/main/Scene.h"

namespace game::town {

using engine::Touch;

void TapToWalk::listenTo(engine::Node& ground, const Story& story) {
    const auto lifted = [this](const Touch&) { touch_.reset(); };
    ground.setTouchListener({
        .began =
            [this, &story](const Touch& touch) {
                // Asked only as a touch begins, so a finger that is already down keeps its hold
                // when a story sets the lock.
                if (story.lockMasterMove) return false;
                touch_ = touch.position;
                return true;
            },
        .moved = [this](const Touch& touch) { touch_ = touch.position; },
        .ended = lifted,
        .cancelled = lifted,
    });
}

void TapToWalk::update(Scene& town) const {
    constexpr double ABOVE_BOTTOM = 50, ABOVE_CENTRE = 100, DEAD_ZONE = 50;
    const double top = town.node().height() / 2 + ABOVE_CENTRE;
    // For a node 640 high, only heights between 50 and 420 count.
    if (!touch_ || touch_->y <= ABOVE_BOTTOM || touch_->y >= top) return;
    const auto leader = town.master();
    // Converted anew each time, since the road slides under a still finger.
    const double x = town.roadLayer().fromScreen(*touch_).x;
    if (std::abs(x - leader->x()) <= DEAD_ZONE || x <= 0 || x >= town.mapSize().width) return;
    leader->touchmove = true;
    leader->move(x);
}

}  // namespace game::town
