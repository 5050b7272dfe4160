#pragma once

#include <array>
#include <cstddef>
#include <vector>

namespace game::combat {

class Unit;

/// The running cat of the cat run, and the friends who jump in as it gets hurt.
class CatRun {
public:
    static constexpr int PHASES = 3;
    /// Where the cat is safe, and the round ends.
    static constexpr double GOAL = 2880;

    struct Progress {
        double move_percent = 0;  ///< of the cat's way; -1 once it has arrived
        /// Placed ahead of the cat, and frozen until the scene has shown them (`add_unit`).
        std::vector<Unit*> released;
    };

    CatRun(const Unit& boss, std::array<std::vector<Unit*>, PHASES> monster_yuanzhu)
        : boss_(boss), reinforcements_(std::move(monster_yuanzhu)) {}

    /// To be called every frame. Begins at most one phase: at 90, 60 and 30 % of the cat's life.
    Progress update();

private:
    const Unit& boss_;
    std::array<std::vector<Unit*>, PHASES> reinforcements_;
    size_t phase_ = 0;
};

}  // namespace game::combat
