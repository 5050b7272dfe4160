#pragma once

#include <functional>

#include "app/extension/mvc/Controller.h"
#include "app/module/battle/Options.h"

namespace game {
struct SprobotRow;
}

namespace game::battle {

/// The end of a fight between players: who won, the damage that each hero dealt, and on the ladder
/// the new rank and the reward.
class PvpWinUIController : public Controller {
private:
    void init() override;
    const PvpWinOptions& wanted() const { return arguments(BATTLE_PVP_WIN); }
    /// Fought for rank and reward, with the heroes' real qualities known.
    bool isRanked() const;
    void showRanks(bool won, bool robot);
    void showSide(int side, bool own);
    int qualityOf(const combat::Preview& unit, bool own) const;
    /// Gives what is to show it.
    std::function<void()> takeReward(const SprobotRow* beaten) const;
};

}  // namespace game::battle
