#pragma once

#include "app/extension/mvc/PopupBaseView.h"
#include "app/module/activity/scorerank/ScoreRank.h"

namespace game::activity {

/// The rewards for reaching a score with summons.
class RewardUIController : public PopupBaseView {
    void viewDidLoad() override;
    void init() override { refresh(); }

    void refresh();
    /// A tier, from 1; 0 for all that wait.
    void claim(int idx);

    common::CellList<ScoreTier>* list_ = nullptr;
};

/// How the last summon for a score has ended.
class LastRankController : public PopupBaseView {
    void viewDidLoad() override;
    void init() override;

    ScoreRanking* list_ = nullptr;
};

}  // namespace game::activity
