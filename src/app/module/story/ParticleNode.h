#pragma once

#include <functional>
#include <string>

#include "engine/anim/Particles.h"

namespace game::story {

/// Weather of the town, which a story can let die down and bring back.
class ParticleNode : public engine::Particles {
public:
    /// By the whole path.
    explicit ParticleNode(const std::string& file) : Particles(file) {}

    /// Begins anew at full strength; a fade-out under way is forgotten.
    void resetSystem();
    void stopSystem() { stopEmission(); }
    /// Emits less and less, 20 particles fewer each second, and calls back at none.
    void fadeOut(std::function<void()> done);

private:
    int strength_ = style().total;
    engine::TimerId fading_;
};

}  // namespace game::story
