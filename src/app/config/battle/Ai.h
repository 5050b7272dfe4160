#pragma once

#include <vector>

#include "app/config/table/Values.h"

namespace game {

struct AiStep {
    double threshold = 0;  ///< seconds, rising, or share of life, falling
    double multiplier = 0;
    PARTS(AiStep, threshold, multiplier)
};

/// A moment at which chosen enemies strike critically: thresholds and the multipliers they bring.
struct AiRow {
    static constexpr const char* TABLE = "Ai";

    enum { TIME = 1, LIFE = 2 };

    int64_t ID = 0;
    int Type = TIME;
    std::vector<AiStep> Param;

    COLUMNS(AiRow, ID, Type, Param)
};

}  // namespace game
