/*
 * Picks the largest unit that fits and adds one truncated decimal: 1,050 gives "1K", as 50 * 10 /
 * 1000 is 0.
 */
#include "app/utils/MathUtils.h"

namespace game {

std::string formatNumber(int64_t amount) {
    const int64_t unit = amount >= 1'000'000 ? 1'000'000 : amount >= 1000 ? 1000 : 1;
    std::string text = std::to_string(amount / unit);
    if (const int64_t tenths = amount % unit * 10 / unit) text += "." + std::to_string(tenths);
    return text + (unit == 1'000'000 ? "M" : unit == 1000 ? "K" : "");
}

}  // namespace game
