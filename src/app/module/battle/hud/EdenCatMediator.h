#pragma once

#include "app/extension/mvc/View.h"
#include "app/module/battle/drops/ShowBoxManager.h"

namespace game::battle {

class BattleController;

/// The overlay of the fights that count damage: its total so far, the reward that it is worth in a
/// cat gate, and in the cat run the cat's way and the friends who jump in.
class EdenCatMediator : public Mediator {
public:
    explicit EdenCatMediator(BattleController& scene);

    void init() override;
    void onEnter() override;

private:
    bool isCatRun() const;
    /// False when nothing has been added since the last look.
    bool checkDamage();
    void tick();
    void collectFood(int64_t food);
    void finalCount();
    void showReward(int64_t reward) const;
    /// What the damage that shows is worth; nothing in a mode without such rewards.
    std::optional<int64_t> reward() const;
    void updateRun(double dt);

    BattleController& scene_;
    ShowBoxManager boxes_;
    std::shared_ptr<ComboTotal> total_;
    int64_t counter_ = 0;
    bool boxesWait_ = false;
    double runTime_ = 0;
    engine::TimerId ticks_, runUpdates_;
};

}  // namespace game::battle
