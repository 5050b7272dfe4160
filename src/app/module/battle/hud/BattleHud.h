#pragma once

#include <deque>

#include "app/extension/mvc/View.h"
#include "app/module/battle/fighters/BattleRoleList.h"

namespace engine {
class DigitStrip;
}

namespace game::battle {

/// In which a bar reaches its new length.
inline constexpr double BAR_TIME = 0.2;

/// What the battle tells the player over the field: clock, round, drops, the boss's life, the time
/// that is left for a chain of combos, and notices.
class BattleHud {
public:
    explicit BattleHud(View& view) : view_(view) {}

    void updateTime(double secondsLeft) const;
    void showRound(const std::string& label) const;

    engine::DigitStrip& coinLabel() const;
    engine::DigitStrip& chestLabel() const;
    /// A box of this kind has reached its counter.
    void getDrop(int kind);

    /// Gives the top bar to the round's boss, or hides it.
    void checkBossBattle(const BattleRoleList& roleList) const;
    void updateBossHp(double percent) const;

    void startComboTime(double seconds);
    void stopComboTime();
    /// Takes the seconds that the fight has simulated.
    void updateComboTime(double seconds);

    /// Rich text; one notice follows the other.
    void showTip(std::string text);

private:
    void showTipInQueue();

    View& view_;
    int dropBoxNum_ = 0, dropMoney_ = 0;
    double comboCoolTime_ = 0;
    std::weak_ptr<engine::Node> comboEffect_;
    std::weak_ptr<engine::DigitStrip> comboCoolTimeLabel_;
    std::deque<std::string> tipsQueue_;  ///< the first is the one that shows
};

}  // namespace game::battle
