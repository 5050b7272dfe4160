#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "engine/scene/Node.h"

namespace engine {
class Clip;
}
namespace game::common {
class CharacterCard;
}

namespace game::story {

/// The five jobs side by side, each in a tall strip; a chosen one widens over the whole screen.
/// Jobs count from 1.
class JobStrips {
public:
    static constexpr int JOBS = 5;
    /// Actions by their start, which is counted in beats.
    using Timeline = std::vector<std::pair<double, engine::Action>>;
    static constexpr double BEAT = 0.25;

    struct Look {
        int64_t character = 0;  ///< on its card
        double left = 0;        ///< when it is chosen, it stands so far left of the screen's centre
    };
    /// `cards` holds the "mask" and the "bottomLine", and gets the strips.
    JobStrips(engine::Node& cards, const std::array<Look, JOBS>& looks);

    /// Over after 4.2 beats, and after 3.8.
    Timeline opening(int job) const;
    Timeline closing(int job) const;

private:
    struct Strip {
        engine::Clip* clipping;
        common::CharacterCard* preview;
        engine::Node *highlight, *line1, *line2;
        double home, chosen;  ///< its x
    };
    Strip createClipping(int job, const Look& look) const;

    engine::Node& cards_;
    const engine::Size size_;  ///< of one
    std::vector<Strip> strips_;
};

}  // namespace game::story
