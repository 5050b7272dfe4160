#pragma once

#include "app/combat/record/Actions.h"

namespace game::combat {

class Unit;

/// The combos of one side that have followed each other closely.
class ComboChain {
public:
    /// How many came before the next one, 0 to 6.
    int count() const { return delay_ > FIGHT_ZERO ? num_ : 0; }
    void add() {
        num_ = (count() + 1) % LONGEST;
        delay_ = COMBO_DELAY;
    }
    void run(double dt) {
        if (delay_ > FIGHT_ZERO) delay_ -= dt;
    }

private:
    static constexpr int LONGEST = 7;

    double delay_ = 0;
    int num_ = 0;
};

/// Fights a unit's combo out, tells the screen, and gives the actions in the record's order: its
/// buffs, the combo, the changes of SP. None when the unit can't perform or pay it; a combo that
/// can't be paid starts its cooldown all the same.
std::vector<Action> calc_combo(Unit& unit);

}  // namespace game::combat
