#pragma once

#include "app/manager/SubController.h"
#include "app/model/challenge/TowerData.h"
#include "app/module/challenge/tower/Staging.h"

namespace pb {
class ClimbTower;
}

namespace game::tower {

class DialBoard;

/// The foot of the tower, where the player chooses the day's level, and climbs or sweeps it.
class TowerEntryController : public SubController {
public:
    TowerEntryController();
    GuideButton getGuideButton(std::string_view name) override;

private:
    void viewDidLoad() override;
    void init() override { fetch(); }
    void onEnter() override;
    void onLoginSuccess() override;
    void onBtnHelpClick() override;

    void decorate();
    void fetch();
    void take(const pb::ClimbTower& climb);
    void refresh(int level);
    void showProgress();
    TowerError checkFight() const;

    void fight();
    void sweep();
    void openShop();

    Staging decoration_;
    DialBoard* dial_ = nullptr;
    int level_ = 0;    ///< the one shown; 0 until the server has told how things stand
    int64_t day_ = 0;  ///< on which the server was last asked
};

}  // namespace game::tower
