#pragma once

#include <cstdint>

#include "app/extension/mvc/Screen.h"

/// Sharing a picture.
namespace game::share {

/// The aptitudes of the pets that are worth it. Each has its board.
constexpr int RARE = 18, RAREST = 20;

struct ShareOptions {
    int64_t id = 0;  ///< a new pet
    int qua = 0;     ///< its aptitude
};
inline constexpr Screen<ShareOptions> SHARE{"Share"};

}  // namespace game::share
