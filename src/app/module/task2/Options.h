#pragma once

#include "app/extension/mvc/Screen.h"

/// The task list.
namespace game::task2 {

inline constexpr Screen<> TASK{"Task"};

}  // namespace game::task2
