#pragma once

namespace game {

/// The red points of the main menu (`ixo.point`).
class PointUtils {
public:
    virtual ~PointUtils() = default;

    /// Runs on FREE_DRAWS_CHANGED.
    virtual void updateSummonEggAndBox() = 0;
    /// Rewards of the arena wait, or were taken.
    virtual void updatePvpFlag() = 0;
};

}  // namespace game
