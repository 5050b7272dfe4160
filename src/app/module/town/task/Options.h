#pragma once

#include <cstdint>

#include "app/extension/mvc/Screen.h"

/// The task list.
namespace game::task {

inline constexpr Screen<> TASK{"Task"};

/// Where one target of a task can be met.
struct TargetDetailOptions {
    int64_t taskGuid = 0;
    int targetIndex = 1;  ///< from 1
};
inline constexpr Screen<TargetDetailOptions> TASK_TARGET_DETAIL{"TaskTargetDetail"};

}  // namespace game::task
