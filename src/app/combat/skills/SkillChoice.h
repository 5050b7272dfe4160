#pragma once

#include "app/combat/Fight.h"

/// Which of several ready skills is used where no player decides. Combos come before: see BattleAi.
namespace game::combat {

class Unit;
struct Skill;

/// What a unit begins by itself. A pet or monster draws from 1 to 100, and each ready skill in turn
/// takes its `percent` of that; for the rest it has its normal attack, as a leader always has. Null
/// when that isn't ready either.
Skill* chooseSkill(const Unit& unit);

/// What leaders could cast while their fight plays itself: one skill of all at a time.
class AutoSkills {
public:
    struct Choice {
        Unit* leader = nullptr;
        ManualRequest request;
    };

    AutoSkills();

    void clear();
    /// Those that a leader has ready. A blink is kept for when he has lost half his life.
    void add(Unit& leader);
    /// A blink that saves a leader, or else any, each as likely as the others.
    std::optional<Choice> choose(Dice& dice) const;

private:
    struct Button {
        Unit* leader;
        int skill_idx;
    };
    std::vector<Button> ready_;
    std::optional<Button> urgent_;
};

}  // namespace game::combat
