#pragma once

#include "app/config/campaign/Stage.h"
#include "app/extension/mvc/Controller.h"

namespace game::campaign {

/// A stage of the campaign: who waits there and what can be found, to fight or to sweep.
class LevelUIController : public Controller {
public:
    GuideButton getGuideButton(std::string_view name) override;

protected:
    void viewDidLoad() override;
    void init() override;

    /// An empty row for an unknown stage.
    const StageRow& stage() const;

private:
    void showOverview();
    void sweep(int runs);
};

/// The same for a boss, with what the first five stars bring.
class BossLevelUIController : public LevelUIController {
    void init() override;
};

}  // namespace game::campaign
