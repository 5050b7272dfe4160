#pragma once

#include <optional>

#include "app/extension/mvc/Controller.h"
#include "app/module/common/LoadingCover.h"

namespace game::common {

/// Covers a screen while it loads its pictures, and uses the time to load the game's common sounds.
class LoadingUIController : public Controller {
    void viewDidLoad() override;

    void update();
    /// Of the covered screen; complete when that is gone.
    double percent() const;

    std::optional<LoadingCover> cover_;
    engine::TimerId updates_;
};

}  // namespace game::common
