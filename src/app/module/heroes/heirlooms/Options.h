#pragma once

#include <cstdint>

#include "app/extension/mvc/Screen.h"

/// The heirlooms and how one awoke.
namespace game::heirlooms {

inline constexpr Screen<> INHERIT{"Inherit"};

/// The power of the campaign's team before and after an heirloom woke.
struct SuccessOptions {
    int64_t pre_power = 0;
    int64_t cur_power = 0;
};
inline constexpr Screen<SuccessOptions> INHERIT_SUCCESS_POP{"InheritSuccessPop"};

}  // namespace game::heirlooms
