#pragma once

#include "app/extension/mvc/ResultController.h"
#include "app/module/battle/results/ExpBar.h"
#include "app/module/influence/Options.h"

namespace game::influence {

/// A victory in the war: the gains, and the ore plundered or the change of the player's output.
class InfResultController : public ResultController {
    void viewDidLoad() override;

    const ResultOptions& result() const { return arguments(INF_RESULT); }
    battle::ExpBar leaderBar() const;
    void showGains();
    void showOre();
    void growLeader();
    void leaderReached(int level);
    void scheduleFinish();
    void finish();

    int64_t exp_ = 0;
    battle::ExpGain leader_;
    bool finished_ = false;
};

}  // namespace game::influence
