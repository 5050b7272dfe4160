#pragma once

#include "app/extension/mvc/Screen.h"

/// The hall, with garden, achievements and collections.
namespace game::hall {

inline constexpr Screen<> HALL{"Hall"};

}  // namespace game::hall
