#pragma once

#include "app/config/table/Values.h"
#include "app/manager/SubController.h"
#include "app/model/TimeData.h"
#include "app/module/common/lists/CellList.h"

namespace game::hunting {

class HuntingCell;

/// The week's ladder, with the boss of the level to be fought and the next reward.
class HuntingController : public SubController {
public:
    HuntingController();

private:
    void viewDidLoad() override;
    void init() override;
    void onEnter() override;
    void onLoginSuccess() override { init(); }
    void onBtnHelpClick() override;

    void refresh();
    void loadLevel();
    void showReward(int level);
    void showMoney();

    void tick();
    /// Asks for the state of a new day or week, at most every five seconds.
    void syncData();

    void fight() const;
    void askReset();
    void reset();
    void askSweep();
    void sweep();

    common::CellList<int, HuntingCell>* ladder_ = nullptr;
    common::CellList<ItemCount>* rewards_ = nullptr;
    LocalTime countDown_;        ///< the end of the week
    engine::TimerId syncPause_;  ///< runs until the state may be asked for again
};

}  // namespace game::hunting
