#pragma once

#include "app/extension/mvc/Controller.h"

namespace game::activity {

/// A few pictures for a player who comes back; each tap brings the next.
class ActivityWelcomeController : public Controller {
    void viewDidLoad() override;
    /// The town around them stays bright.
    void adjust(ScreenOptions& options) override { options.bgFilter = BgFilter::NONE; }
    void next();

    size_t position_ = 0;
};

}  // namespace game::activity
