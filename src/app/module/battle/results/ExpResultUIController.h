#pragma once

#include <vector>

#include "app/model/ResourceSync.h"
#include "app/module/battle/Options.h"
#include "app/module/battle/results/LeaderGrowth.h"
#include "app/module/common/results/ResultController.h"

namespace game::battle {

/// A victory in the campaign or a ruin: first what the pets have learned, then the stars, the
/// leader's experience and the loot, with the pop-ups for a new level and for the first five stars.
class ExpResultUIController : public common::ResultController {
private:
    struct PetSlot {
        View* view;
        ExpGain gain;
    };

    void viewDidLoad() override;
    const ExpResultOptions& wanted() const { return arguments(BATTLE_EXP_RESULT); }
    void fillLeader(const ResourceSummary& synced);
    void fillPets(const ResourceSummary& synced);

    void showPetStep();
    void growPet(const PetSlot& pet);
    void showLeaderStep();
    void reveal();
    void growLeader();
    void leaderReachedLast();

    void showWhatIsLeft();
    /// The first reward, if there is one, and then the end.
    void showFirstReward();
    void complete();
    void scheduleFinish();
    void finish();

    std::optional<LeaderGrowth> leader_;
    std::vector<PetSlot> pets_;
    bool completed_ = false;
};

}  // namespace game::battle
