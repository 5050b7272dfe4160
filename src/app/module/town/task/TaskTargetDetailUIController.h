#pragma once

#include <functional>
#include <string>

#include "app/extension/mvc/Controller.h"
#include "app/module/common/lists/CellList.h"

namespace game::task {

/// One way to work on a target.
struct GoEntry {
    std::string hint, name;
    bool opened = true;
    std::function<void()> cb;
};

/// Explains one target of a task, and lists the ways to work on it.
class TaskTargetDetailUIController : public Controller {
    void viewDidLoad() override;
    void init() override;
    void onEnter() override;
    void onLoginSuccess() override { refresh(); }

    /// Closes the screen when its target is gone.
    void refresh();

    common::CellList<GoEntry>* ways_ = nullptr;
};

}  // namespace game::task
