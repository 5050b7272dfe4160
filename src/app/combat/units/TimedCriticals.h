#pragma once

#include <optional>

#include "app/config/battle/Ai.h"

namespace game::combat {

/// Has a monster strike critically at the times, or the shares of life, that its stage names.
class TimedCriticals {
public:
    explicit TimedCriticals(const AiRow& row) : row_(&row) {}

    /// The multiplier of the last threshold that has been crossed since it was last asked.
    std::optional<double> check(double battleTime, double lifeShare);

private:
    const AiRow* row_;
    double last_ = 0;
};

}  // namespace game::combat
