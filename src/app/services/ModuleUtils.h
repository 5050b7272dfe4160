#pragma once

#include <cstdint>
#include <string>

namespace game {

/// Which functions of the game are open to the player by now (`ixo.module`).
class ModuleUtils {
public:
    virtual ~ModuleUtils() = default;

    struct Lock {
        bool open = true;
        std::string tip;  ///< what the player has to do first
    };
    virtual Lock checkOpen(int64_t functionId) const = 0;

    /// Looks for newly unlocked functions; runs on UNLOCKS_STALE.
    virtual void updateData() = 0;
    /// Red points are worked out anew at the next chance; set on RED_POINTS_STALE.
    virtual void setUpdatePointFlag(bool due) = 0;
};

}  // namespace game
