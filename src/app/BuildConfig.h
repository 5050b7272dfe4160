#pragma once

namespace game {

/// What sets one edition of the game apart from another.
struct BuildConfig {
    bool PAY_ENABLE = true;  ///< things can be bought for money
};
inline BuildConfig build;

}  // namespace game
