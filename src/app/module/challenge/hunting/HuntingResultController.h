#pragma once

#include "app/module/battle/results/LeaderGrowth.h"
#include "app/module/common/results/ResultController.h"

namespace game::hunting {

/// A won hunt: the loot, and the leader's experience with the pop-up for a new level. It goes on by
/// itself after a while.
class HuntingResultController : public common::ResultController {
    void viewDidLoad() override;

    void reveal();
    void growLeader();
    void leaderReached(bool last);
    void unlock();
    void scheduleFinish();
    void finish();

    int64_t gained_ = 0;  ///< experience
    std::optional<battle::LeaderGrowth> leader_;
    engine::TimerId finishing_;
    bool finished_ = false;
};

}  // namespace game::hunting
