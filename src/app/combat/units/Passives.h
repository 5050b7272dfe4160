#pragma once

#include "app/combat/skills/Hits.h"

namespace game::combat {

/// The passive skills of one unit, each waiting for what sets it off.
class Passives {
public:
    explicit Passives(Unit& owner) : owner_(owner) {}

    void add(Skill& skill);
    /// Those with a cooldown of 999 seconds fire once a round.
    void refresh();

    /// Lets everybody react to damage that has got past a unit's shields: the unit, then its side,
    /// then the other side.
    static void react(Unit& hurt, double oldHP, Blow& blow, Actions actions);
    /// The owner has been healed.
    void add_hp_cb(Actions actions);
    void update_cb(double dt, Actions actions) {
        if (isTimed_) runTimers(dt, actions);
    }

private:
    struct Entry {
        Skill* skill;
        double status = 0;    ///< what it has counted: events, or seconds
        bool firing = false;  ///< what it sets off counts, but must not set it off again

        const SkillExt& flag() const { return skill->conf.Ext_Type; }
    };
    struct Damage;

    void hit_cb(const Damage& damage);
    void hit_cb1(const Damage& damage);
    void hit_cb2(const Damage& damage);
    void runTimers(double dt, Actions actions);

    /// Calls `test` for each entry of a kind that is ready and wins its draw.
    template <class Test>
    void each(SkillExt::Trigger kind, Test test);
    void count(SkillExt::Trigger kind, Actions actions, Unit* hitter = nullptr);
    void countCombo(int whose, Actions actions);
    void watchLife(int whose, const Damage& damage);
    void fire(Entry& entry, Actions actions, Unit* hitter = nullptr);
    void rescue(Entry& entry, const Damage& damage);

    Unit& owner_;
    std::vector<Entry> entries_;
    bool isTimed_ = false;
};

}  // namespace game::combat
