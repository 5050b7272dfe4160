#pragma once

#include <array>
#include <set>

#include "app/config/challenge/GroupBattleRules.h"
#include "app/module/challenge/groupbattle/GroupBattleDrawCardItem.h"
#include "app/module/common/results/ResultController.h"

namespace pb {
class P2pRewardResp;
}

namespace game::groupbattle {

/// The end of a group battle: its reward, and six cards that all its players turn together.
class GroupBattleResultController : public common::ResultController {
    void viewDidLoad() override;
    void onEnter() override;
    bool leavingCosts() const override { return true; }

    void collect();
    /// Called when the banner stands and when the reward has come; it waits for both.
    void reveal();
    void countDown();
    void drawCards();
    /// Whether the player may turn another card, by this fight's count and by the day's.
    bool canFan() const;
    TextName hint() const;
    void flip(size_t card);
    void onFlipped(size_t card, const pb::P2pRewardResp& resp);
    void askToLeave();
    void leave();

    GroupBattleRoom roomInfo_;
    std::array<GroupBattleDrawCardItem*, GROUPBATTLE_CARDS> cards_{};
    int secondsLeft_ = 30;
    int awaited_ = 2;       ///< the banner and the reward
    std::set<size_t> own_;  ///< the cards that this player has turned
    bool leaving_ = false;
};

}  // namespace game::groupbattle
