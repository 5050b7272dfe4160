#pragma once

#include <cstdint>
#include <string>

namespace game {

/// An amount in few letters: 999, 1.5K, 25M. What doesn't fit is cut off, never rounded.
std::string formatNumber(int64_t amount);

}  // namespace game
