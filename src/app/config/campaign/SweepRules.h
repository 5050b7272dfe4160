#pragma once

#include <optional>

/// When a stage can be passed without a fight, and how often.
namespace game {

/// The runs of the larger sweep.
inline constexpr int MOST_SWEEPS = 10, MOST_RUIN_SWEEPS = 3;

/// What decides a sweep, of the player and of the stage.
struct SweepFacts {
    int vip = 0, level = 0;
    int stamina = 0, cost = 0;
    bool passed = false;
    int stars = 0;
    std::optional<int> passesLeft = {};  ///< today, in a ruin
};

/// In the order in which they are looked for.
enum class SweepObstacle { NONE, RANK, NEVER_PASSED, NO_PASS_LEFT, STARS, STAMINA };

struct SweepPlan {
    SweepObstacle obstacle = SweepObstacle::NONE;
    int runs = 0;
    bool operator==(const SweepPlan&) const = default;
};
/// As many of the wanted runs as the player can pay for. More than one takes VIP 4 or level 30.
SweepPlan planSweep(const SweepFacts& facts, int wanted);

}  // namespace game
