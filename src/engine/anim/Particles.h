#pragma once

#include <string>
#include <vector>

#include "engine/anim/ParticleStyle.h"
#include "engine/scene/Node.h"

namespace engine {

/// A cloud of particles: sparks, snow, dust. It emits as soon as it is in the scene.
class Particles : public Node {
public:
    explicit Particles(const std::string& file) : Particles(ParticleStyle::read(file)) {}
    explicit Particles(ParticleStyle style);

    const ParticleStyle& style() const { return style_; }
    /// For what is emitted from now on; blending, picture and accelerations for all particles.
    void setStyle(ParticleStyle style);
    /// New particles a second, until the next reset.
    void setRate(double rate) { rate_ = rate; }
    double rate() const { return rate_; }

    /// Ends the emission; the living particles live on.
    void stopEmission() { emitting_ = false; }
    bool emitting() const { return emitting_; }
    /// Starts afresh, with the style's own rate and total.
    void reset();
    int count() const { return int(particles_.size()); }
    /// Removes the node one frame after the last particle is gone.
    void setRemoveWhenFinished(bool remove) { removeWhenFinished_ = remove; }

    const char* kind() const override { return "particles"; }
    std::string describe() const override { return std::to_string(count()); }
    void advance(double seconds) override;

protected:
    Particles(const Particles& other);
    NodePtr copy() const override { return std::shared_ptr<Node>(new Particles(*this)); }
    void draw(Renderer& renderer, const Look& look) override;

private:
    struct Particle {
        Vec2 emitter;  ///< at the particle's birth: on the screen, or in the parent
        Vec2 place;    ///< from there
        Vec2 speed, gravity;
        double age = 0, life, startSize, endSize, angle = 0, spin, radial, tangential;
        Color startColor, endColor;
    };
    void emit();
    void move(Particle& particle, double seconds) const;
    /// The space in which the particles stay when the emitter moves.
    Transform toStill(const Transform& toScreen) const;

    ParticleStyle style_;
    std::vector<Particle> particles_;
    double rate_ = 0, owed_ = 0, age_ = 0;
    int total_ = 0;
    bool emitting_ = true, removeWhenFinished_ = false;
};

}  // namespace engine
