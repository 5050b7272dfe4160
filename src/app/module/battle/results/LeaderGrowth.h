#pragma once

#include "app/extension/mvc/View.h"
#include "app/module/battle/results/ExpBar.h"

namespace game::battle {

/// "+120 EXP" rises from a figure.
void floatExp(const engine::Node& figure, int64_t exp, double scale = 1);

/// The leader on a screen of victory: his bar, which runs from where he stood before the fight, and
/// the pop-up for a new level.
class LeaderGrowth {
public:
    /// The bar is "char_exp" of the view, the level "nod_lv". His record has the gain already.
    LeaderGrowth(const View& view, int64_t gain);

    /// The level of one reborn says "Lv." itself: the caption before it hides, and it moves there.
    void showBefore(engine::Node& caption) const;
    void showAfter() const;
    /// Calls `reached` at each new level. Only a bar that passes none calls `ended`.
    void play(std::function<void(bool last)> reached, std::function<void()> ended) const;
    /// False, and nothing, when the fight has brought no new level.
    static bool openLevelUp(std::function<void()> closed);

private:
    ExpBar bar_;
    ExpGain gain_;
};

}  // namespace game::battle
