#pragma once

#include "engine/scene/Node.h"

namespace game::battle {

/// The camera of a combo: it moves the layer that carries the performer, and scales him.
class BattleCameraManager {
public:
    BattleCameraManager(engine::Node& carrier, engine::Node& performer)
        : carrier_(carrier), performer_(performer) {}

    /// Brings a point of the carrier to the middle of the screen.
    void focus(engine::Vec2 destination, double zoom, double seconds);
    /// Does nothing until the focus is found.
    void update(engine::Vec2 movement, double zoom);
    /// Both stand as they did without a camera.
    void release();

private:
    engine::Node& carrier_;
    engine::Node& performer_;
    engine::ActionId moving_, zooming_;
};

}  // namespace game::battle
