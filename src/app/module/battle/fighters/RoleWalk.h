#pragma once

#include <optional>

#include "app/config/Facing.h"
#include "engine/base/Geometry.h"

namespace game::battle {

/// The ways that a view goes by itself: the walk onto the field, and the flight of a body that is
/// knocked away.
class RoleWalk {
public:
    /// Each axis goes at the whole speed.
    void walk(engine::Vec2 from, engine::Vec2 to, double speed);
    /// Backwards, for one who looks there; it bounces inside `screen` and lands at y `ground`.
    void knockAway(Facing flip, engine::Rect screen, double ground);
    void stop() { *this = {}; }
    bool isUnderWay() const { return pot_v_ != engine::Vec2{}; }

    struct Step {
        engine::Vec2 position;
        bool crashed = false;  ///< into a side of the screen
    };
    Step advance(engine::Vec2 position, double dt);

private:
    engine::Vec2 approach(engine::Vec2 position, double dt);
    Step fly(engine::Vec2 position, double dt);

    std::optional<engine::Vec2> pot_d_;
    engine::Vec2 pot_v_, pot_a_;
    engine::Rect screen_;
    double ground_ = 0;
};

}  // namespace game::battle
