#pragma once

#include <memory>
#include <vector>

#include "app/extension/mvc/Controller.h"

namespace engine {
class Parallax;
class Skeleton;
}  // namespace engine

namespace game::developer {

/// A demo of scenery in depth: five heroes walk from one wave of enemies to the next.
class ParallaxUIController : public Controller {
private:
    using Team = std::vector<std::shared_ptr<engine::Skeleton>>;

    void viewDidLoad() override;
    Team lineUp(const char* preset, double x);
    void playWave(size_t wave);
    void attack();

    std::shared_ptr<engine::Parallax> scenery_;
    engine::NodePtr ground_;
    Team heroes_, enemies_;
};

}  // namespace game::developer
