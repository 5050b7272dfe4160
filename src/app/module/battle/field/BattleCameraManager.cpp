/*
 * Runs the camera in two stages: actions bring it to its focus, then update shifts it step by step
 * until release.
 */
#include "app/module/battle/field/BattleCameraManager.h"

#include "engine/scene/Director.h"

namespace game::battle {

using namespace engine;

void BattleCameraManager::focus(Vec2 destination, double zoom, double seconds) {
    // With the centre at 480 and a destination of 600, the carrier goes to -120.
    moving_ = carrier_.run(act::moveTo(seconds, director().centre() - destination));
    zooming_ = performer_.run(act::scaleTo(seconds, zoom));
}

void BattleCameraManager::update(Vec2 movement, double zoom) {
    if (!moving_ || carrier_.running(moving_)) return;
    carrier_.setPosition(carrier_.position() + movement);
    performer_.setScale(zoom);
}

void BattleCameraManager::release() {
    // An emptied id makes later updates do nothing.
    carrier_.stop(std::exchange(moving_, {}));
    performer_.stop(zooming_);
    carrier_.setPosition({});
    performer_.setScale(1);
}

}  // namespace game::battle
