#pragma once

#include "app/module/common/lists/CellList.h"
#include "app/module/heroes/character/foster/GrowthPanel.h"
#include "app/module/heroes/character/foster/quality/QualityJobCell.h"

namespace game {
struct EvolveRow;
}

namespace game::character {

/// The next step of quality and its materials; where a task stands before the leader's next form,
/// that task and the change of job.
class QualityUIController : public GrowthPanel {
public:
    explicit QualityUIController(Controller& host);

    Controller::GuideButton getGuideButton(std::string_view name) override;

private:
    void fill() override;
    int quality() const;
    const EvolveRow* step() const;
    /// 0 where none stands in the way.
    int64_t task() const;

    void showStep();
    void showHint();
    void showMaterial(int slot, const ItemCount& need);
    void raiseQuality();

    void showTask();
    void changeJob();
    void playJobChange();

    common::CellList<JobTarget, QualityJobCell>* targets_;
};

}  // namespace game::character
