#pragma once

#include <string>

namespace game::common {

/// A price in real money, as this phone's store words it.
std::string moneyText(double price);

}  // namespace game::common
