#pragma once

#include "app/combat/Fighter.h"

namespace game::combat {

class Fight;

/// A unit of a fight that was decided elsewhere. The record tells it what it does; in between it
/// walks to its target, recovers SP and lets its cooldowns run.
class Puppet final : public Fighter {
public:
    Puppet(const Fight& fight, const Preview& data);

    int64_t skillOnButton(int button) const override;
    /// Its combo has no cooldown that anybody could know of.
    int64_t comboSkill() const override { return 0; }

    void update(double dt);
    /// Takes its place for the next round, with its first skills on its buttons.
    void refresh();

    void setTarget(const Puppet& target) { tag_ = &target; }
    /// A busy puppet doesn't walk.
    void setBusy(bool busy) { inCd_ = busy; }
    /// Stands still for somebody's manual skill, until it is released.
    void hold();
    void release();

    void takeHit(const act::Hit& hit);
    void set_sp(double sp);
    /// The skill's button waits out its cooldown, also when another skill takes its place.
    void useSkill(int64_t skill);

private:
    struct Button {
        Preview::Skill shown;
        std::optional<Preview::Skill> replacement;
    };

    void learn(const Preview::Skill& skill);
    void swapSkill(Button& button);
    void update_move(double dt);

    const Fight& fight_;
    double speed_;
    double range_;
    std::vector<Button> buttons_;
    const Puppet* tag_ = nullptr;
    bool inCd_ = false;
    std::optional<bool> backInCd_;
    bool walking_ = false;
};

}  // namespace game::combat
