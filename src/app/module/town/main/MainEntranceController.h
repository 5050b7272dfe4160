#pragma once

#include <functional>

#include "app/extension/mvc/Controller.h"

namespace game::town {

/// The card under which the town zooms out at the start of its story. It is hidden until the town
/// shows it.
class MainEntranceController : public Controller {
public:
    /// Calls back after 4.5 seconds, and closes.
    void startMovie(std::function<void()> done);

private:
    void viewDidLoad() override;
};

}  // namespace game::town
