#pragma once

namespace game {

/// The red points of the main menu (`ixo.point`), as far as the player's records need them.
class PointUtils {
public:
    virtual ~PointUtils() = default;

    /// Free draws have come or gone.
    virtual void updateSummonEggAndBox() = 0;
    /// Rewards of the arena wait, or were taken.
    virtual void updatePvpFlag() = 0;
};

}  // namespace game
