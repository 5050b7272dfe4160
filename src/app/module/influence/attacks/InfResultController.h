#pragma once

#include "app/module/battle/results/LeaderGrowth.h"
#include "app/module/common/results/ResultController.h"
#include "app/module/influence/Options.h"

namespace game::influence {

/// A victory in the war: the gains, and the ore plundered or the change of the player's output.
class InfResultController : public common::ResultController {
    void viewDidLoad() override;

    const ResultOptions& result() const { return arguments(INF_RESULT); }
    void showGains();
    void showOre();
    void growLeader();
    void leaderReached(bool last);
    void scheduleFinish();
    void finish();

    int64_t exp_ = 0;
    std::optional<battle::LeaderGrowth> leader_;
    bool finished_ = false;
};

}  // namespace game::influence
