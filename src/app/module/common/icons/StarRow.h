#pragma once

#include "engine/scene/Node.h"

namespace game::common {

struct StarRowOptions {
    double scale = 1;    ///< of a star, which is 40 points wide
    double step = 36;    ///< from star to star
    double span = 0;     ///< from the first to the last at most: more stars close up. 0 for any
    double align = 0.5;  ///< 0: the first star stands at the row's position, 1: the last
};

/// Stars on one line.
///
///     holder.add(stars_ = make<StarRow>());
///     stars_->setStars(pet.star, MAX_STAR);
class StarRow : public engine::Node {
public:
    explicit StarRow(StarRowOptions options = {}) : options_(options) {}

    /// So many bright ones, and dull ones behind them up to `places`.
    void setStars(int stars, int places = 0);

    const char* kind() const override { return "stars"; }
    std::string describe() const override { return std::to_string(stars_); }

private:
    StarRowOptions options_;
    int stars_ = 0;
};

}  // namespace game::common
