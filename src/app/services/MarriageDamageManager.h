#pragma once

#include <cstdint>

namespace game {

/// The life of the boss of a wedding, whom its guests fight together (`ixo.mddmg`).
class MarriageDamageManager {
public:
    int64_t curhp = 0;
    int64_t maxhp = 0;
};

}  // namespace game
