#pragma once

#include "app/extension/mvc/Controller.h"

namespace game::common {

/// Covers a screen while it loads its pictures, and uses the time to load the game's common sounds.
class LoadingUIController : public Controller {
    void viewDidLoad() override;

    void showFigure();
    void showHint();
    void update();
    /// Of the covered screen; complete when that is gone.
    double percent() const;

    engine::TimerId updates_;
};

}  // namespace game::common
