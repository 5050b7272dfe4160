#pragma once

#include "app/config/arena/PVP_Rank.h"
#include "app/config/arena/PVP_Score.h"
#include "app/manager/SubController.h"
#include "app/module/common/lists/CellList.h"

namespace game::pvp {

/// The rewards for the day's points on the ladder.
class PvpIntegralController : public Controller {
    void viewDidLoad() override;
    void init() override;
    void onEnter() override;
    void onExit() override;
    void onLoginSuccess() override { init(); }

    void showTotal();
    /// 0 for all that are reached.
    void claim(int score);
    void claimAll();

    common::CellList<PVP_ScoreRow>* list_ = nullptr;
};

/// The rewards for the best rank that the player has ever had.
class PvpRankController : public SubController {
public:
    PvpRankController() : SubController({.title = "View/Common/txt/common_txt_pvp.png"}) {}

private:
    void viewDidLoad() override;
    void init() override;
    void onExit() override;
    void onLoginSuccess() override { init(); }

    /// By the row's place in its table, from 1.
    void claim(int position);

    common::CellList<PVP_RankRow>* list_ = nullptr;
};

}  // namespace game::pvp
