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

    /// The leader or a pet has changed: something may have opened.
    virtual void updateData() = 0;
    /// Something has changed that red points may tell of; they are worked out at the next chance.
    virtual void setUpdatePointFlag(bool due) = 0;
};

}  // namespace game
