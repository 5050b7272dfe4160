#pragma once

#include "app/extension/mvc/View.h"
#include "app/module/battle/Battlefield.h"
#include "app/module/battle/flow/BattleKinds.h"

namespace game::battle {

/// The switches for automatic fighting and double speed, which the role's settings carry from one
/// battle to the next.
class BattleSwitches {
public:
    /// Shows those that the battle has, and sets the saved speed.
    BattleSwitches(View& view, const Battle& battle, Battlefield& field, combat::Fight& fight);

    /// Sets the saved choice of automatic fighting, on which the story has had its say.
    void checkAuto();
    /// Whether they take taps.
    void switchFunBtn(bool on) const;

private:
    /// Of the game's clock, the views and the fight.
    void switchScale(double factor) const;
    void onSpeedTouch();
    void onAutoTouch();
    void showSpeed() const;
    void switchAuto() const;

    View& view_;
    Battlefield& field_;
    combat::Fight& fight_;
    bool doubleSpeed_ = false, autoModel_ = false;
};

}  // namespace game::battle
