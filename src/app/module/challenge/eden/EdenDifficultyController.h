#pragma once

#include <optional>

#include "app/manager/SubController.h"
#include "app/module/challenge/eden/EdenProxy.h"
#include "app/module/common/lists/CellList.h"

namespace game::eden {

class DifficultyRow;

/// The ten difficulties of one cat, with what the chosen one drops, its fight and its sweep.
class EdenDifficultyController : public SubController {
public:
    EdenDifficultyController();

    GuideButton getGuideButton(std::string_view name) override;

private:
    void viewDidLoad() override;
    void init() override;
    void onEnter() override;
    void onBtnHelpClick() override;

    void updateItems();
    void onRow(const EdenData& gate);
    void select(std::optional<EdenData> gate);
    /// Says so when the day's challenges are used up.
    bool mayChallenge() const;

    EdenProxy proxy_;
    common::CellList<EdenData, DifficultyRow>* list_ = nullptr;
    std::optional<EdenData> selected_;
};

}  // namespace game::eden
