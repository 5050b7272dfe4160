#pragma once

namespace game {

/// Who may fight at double speed.
constexpr bool mayDoubleSpeed(int leaderLevel, int vipLevel) {
    return leaderLevel >= 25 || vipLevel >= 3;
}

}  // namespace game
