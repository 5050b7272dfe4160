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
};

}  // namespace game
