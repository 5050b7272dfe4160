#pragma once

#include <memory>

#include "app/combat/buffs/BuffMeta.h"
#include "app/combat/record/Actions.h"
#include "app/combat/units/ControlStates.h"
#include "app/model/heroes/AttrList.h"

namespace game::combat {

struct Skill;
class Unit;

/// A buff on a unit.
struct Buff {
    /// The strength of one of the meta's effects, fixed when the buff lands.
    struct Effect {
        double real_value = 0;  ///< of all stacks; what is left of a shield
        double value = 0;       ///< what one more stack adds
        double last_interval = 0;
    };

    BuffMeta meta;  ///< its own copy, whose delay and length run
    std::vector<Effect> effect;
    Unit* src = nullptr;
    Skill* skill = nullptr;  ///< none when the story gave it
    int guid = 0;
    double effect_time = 0;
    int overlay = 1;  ///< its stacks
    bool endsWithSource = false;
    bool shown = false;  ///< its end is told to the view and the record
    bool remove_by_combo = false;
    bool over = false;  ///< it has ended, and at most waits for the pass to end
};

/// The buffs that one unit holds, in the order of their arrival.
class Buffs {
public:
    explicit Buffs(Unit& holder);

    /// Lets a buff land if its chance allows, and stacks, renews or replaces one of its group.
    void do_buff(const BuffMeta& meta, Unit& caster, Skill* skill, Actions actions, bool norender);
    /// Runs delays, ticks and lifetimes for one step.
    ControlStates update_buff(double dt, Actions actions) {
        return list_.empty() ? ControlStates{} : pass(dt, actions);
    }
    /// Drops all without a word to the view or the record.
    void clear();

    /// Also while its delay runs.
    bool holds(BuffType type) const { return kinds_ & bitOf(type); }
    template <class Test>
    Buff* first(Test test) const {
        for (const auto& buff : list_)
            if (test(*buff)) return buff.get();
        return nullptr;
    }
    Buff* first(BuffType type) const;
    /// The held buff that a combo with this buff uses up.
    Buff* check_hittag(const BuffMeta& consumer) const;

    /// What all buffs add to an attribute.
    double bonus(int attribute) const { return bonus_[attribute]; }
    /// The seconds between attacks, as the buffs change them.
    double hastened(double interval) const;
    /// By how many percent every hit and heal on the holder grows.
    double damageTaken() const;
    /// Lets the first shield that fits take what it can off a damage. Gives its kind, 0 for none.
    int absorb(double& damage, DamageKind kind, Actions actions);

private:
    static constexpr uint64_t bitOf(BuffType type) {
        return uint64_t(type) < 64 ? uint64_t(1) << int(type) : 0;
    }

    void add(const BuffMeta& meta, Unit& caster, Skill* skill, Actions actions, bool norender);
    void renew(Buff& buff, const BuffMeta& meta, Unit& caster, Actions actions, bool norender);
    int show(const BuffMeta& meta, Actions actions, bool norender);
    void end(Buff& buff, Actions actions);
    void remove(const Buff& buff);
    void sumUp();

    ControlStates pass(double dt, Actions actions);
    void tick(Buff& buff, Actions actions);

    Unit& holder_;
    std::vector<std::unique_ptr<Buff>> list_;
    /// A tick may use up a shield or set off a revival, so the pass walks a list of its own, and
    /// buffs that leave are kept until the next one.
    std::vector<Buff*> walked_;
    std::vector<std::unique_ptr<Buff>> left_;
    uint64_t kinds_ = 0;
    AttrList bonus_;
};

}  // namespace game::combat
