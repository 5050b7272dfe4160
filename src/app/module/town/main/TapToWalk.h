#pragma once

#include <optional>

#include "engine/base/Geometry.h"

namespace engine {
class Node;
}

namespace game::town {

class Scene;
class Story;

/// The leader runs to the finger that rests on the town's ground.
class TapToWalk {
public:
    /// Heeds the touches of this node from here on. A story can keep new ones from counting.
    void listenTo(engine::Node& ground, const Story& story);
    /// In every frame.
    void update(Scene& town) const;

private:
    std::optional<engine::Vec2> touch_;
};

}  // namespace game::town
