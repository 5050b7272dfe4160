#pragma once

#include <optional>
#include <string>

#include "engine/draw/Renderer.h"

namespace engine {

/// A value, and how far single particles may lie from it either way.
template <class T>
struct Varied {
    T value{};
    T variance{};
};

/// How a cloud of particles looks and moves. Lengths in points, times in seconds, angles in
/// degrees, clockwise.
struct ParticleStyle {
    enum class Movement {
        Free,      ///< particles stay where they are when the emitter moves
        Relative,  ///< they move with the emitter's parent
        Grouped,   ///< they move with the emitter
    };

    Picture picture;  ///< a soft dot when there is none
    Blend blend = blend::ADDITIVE;
    Movement movement = Movement::Free;

    double duration = -1;        ///< of the emission; -1 is endless
    int total = 50;              ///< at most so many at a time
    std::optional<double> rate;  ///< new ones a second; total / life when not given

    Varied<double> life{1, 0};
    Varied<double> angle;  ///< 0 is up
    Varied<double> speed{100, 0};
    Varied<double> startSize{32, 0};
    std::optional<Varied<double>> endSize;  ///< as startSize when not given
    Varied<Color> startColor{WHITE, NONE};
    Varied<Color> endColor{{255, 255, 255, 0}, NONE};
    Varied<double> spin;  ///< degrees a second
    Varied<Vec2> gravity;
    Varied<double> radial;      ///< acceleration away from the emitter
    Varied<double> tangential;  ///< acceleration round the emitter, anticlockwise
    Varied<Vec2> source;        ///< where particles begin

    double newPerSecond() const { return rate.value_or(total / std::max(1e-3, life.value)); }

    /// Reads "X.plist"; a broken file is logged and gives what stands before the fault.
    static ParticleStyle read(const std::string& file);

    static constexpr Color NONE{0, 0, 0, 0};
};

}  // namespace engine
