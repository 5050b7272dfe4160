#pragma once

#include <cstdint>

namespace game {

/// The life of the world boss, whom all players fight together (`ixo.wbdmg`).
class WBDamageManager {
public:
    int64_t curhp = 0;
    int64_t maxhp = 0;
};

}  // namespace game
