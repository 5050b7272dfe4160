#pragma once

#include <cmath>

#include "app/combat/Fighter.h"
#include "app/combat/buffs/Buffs.h"
#include "app/combat/skills/Casts.h"
#include "app/combat/units/Passives.h"
#include "app/combat/units/Targeting.h"
#include "app/combat/units/TimedCriticals.h"
#include "app/model/battle/BattleData.h"

namespace game::combat {

struct FightState;

constexpr bool WITHOUT_BUFFS = true;

/// A simulated hero or monster: its attributes, life and SP, and what it does in a step.
class Unit : public Fighter {
public:
    /// What its rows and its record say beside the attributes.
    struct Traits {
        Job job = Job::GENERAL;
        int star = 0;
        bool isIdle = false;  ///< it only stands there to be hit
        bool losesFlatDamage = false;
        std::vector<int64_t> equips = std::vector<int64_t>(11);
    };
    struct SkillList {
        Skill* normal = nullptr;
        std::vector<Skill*> list;  ///< the active skills; a leader's are its buttons
        Skill* combo = nullptr;
    };
    /// The unit as it was when the step began; false while it is dead or frozen.
    struct Snapshot {
        bool taken = false;
        Point at;
        double hp = 0;
        explicit operator bool() const { return taken; }
    };

    int64_t skillOnButton(int button) const override;
    int64_t comboSkill() const override { return skill_list.combo ? skill_list.combo->id() : 0; }
    void bind(UnitView& view) override;
    Preview get_preview() const;
    /// Keeps a skill for as long as the unit lives.
    Skill& keep(std::unique_ptr<Skill> skill);

    // ---- Attributes

    /// ATTSPEED reads as the seconds between attacks, always with buffs, and CRIFORCE as a
    /// fraction.
    double get_attrib(int id, bool withoutBuffs = false) const {
        if (id == Attrib::ATTSPEED) return attackInterval();
        const double own = stored(id), added = withoutBuffs ? 0 : buffs.bonus(id);
        if (id == Attrib::CRIFORCE) return own / 100 + added / 100;
        return id == Attrib::MAXHP || id == Attrib::SP ? std::floor(own + added) : own + added;
    }
    /// The number as it is kept, which `set_attrib` takes.
    double stored(int id) const {
        return valueStore_ ? valueStore_->getatt(id).value_or(attributes_[id]) : attributes_[id];
    }
    void set_attrib(int id, double value);
    const AttrList& attrib_list() const { return attributes_; }

    // ---- Life and SP

    double maxHP() const { return get_attrib(Attrib::MAXHP); }
    double HP_percent() const { return hp_ / maxHP() * 100; }
    void setHP(double hp) { hp_ = hp; }
    bool isFighting() const { return !freeze && hp_ > 0; }
    /// The damage that it has dealt.
    double hit_value() const { return hitValue_; }

    /// Takes a hit or a heal, with all that it sets off, and completes and records it.
    void attacked(Blow& blow, Actions actions);
    /// Comes back with so much more life, without SP or buffs.
    void revive(double life);

    /// Even above the limit; the next change caps it.
    void setSP(double sp);
    void fillSP(double sp) override;
    /// Only a unit with a combo has SP that changes.
    void update_sp(double amount, Actions actions = {});
    /// The same, and the screen is told.
    void gainSP(double amount, Actions actions);
    /// False, and nothing changes, when it has too little.
    bool paySP(double cost, Actions actions);

    // ---- Acting

    /// Those who are in the fight in this step.
    const std::vector<Unit*>& friends() const { return *friends_; }
    const std::vector<Unit*>& enemies() const { return *enemies_; }
    /// None at the start of a later round.
    std::optional<Facing> dir() const { return dir_; }
    /// It has been asked for a manual skill, or is in one.
    bool in_qte() const { return qte || (attack && attack->manual); }
    bool anti_skill() const { return control.mo || control.isHeld(); }

    void takeSnapshot() { snap = isFighting() ? Snapshot{true, position_, hp_} : Snapshot{}; }
    void update(double dt, Actions actions);
    /// Tells the record and the screen that its manual skill no longer holds the battle.
    void master_skill_end(Actions actions);
    /// Goes home for the next round, with its life, cooldowns and 100 more SP.
    void refresh();

    FightState& shared;
    Traits traits;
    SkillList skill_list;
    Buffs buffs{*this};
    Passives passives{*this};
    Targeting targeting{*this};

    bool freeze = false;  ///< out of the fight, and not counted for its side
    Snapshot snap;
    ControlStates control;  ///< as the step's pass over the buffs has found it
    double total_time = 0;  ///< that it has fought in this round
    std::optional<Attack> attack;
    std::optional<ManualRequest> qte;  ///< taken, and not yet carried out
    std::optional<TimedCriticals> check_ai;
    std::optional<double> check_ai_ret;  ///< the critical multiplier that it has asked for

protected:
    Unit(FightState& shared, int guid, int64_t id, UnitType type, const AttrList& attributes);

    /// Carries out a request; only leaders get any.
    virtual void do_qte(const ManualRequest& request, Actions actions);

private:
    double attackInterval() const;

    void takeDamage(Blow& blow, Actions actions);
    void takeHealing(act::Hit& hit, Actions actions);
    double reduce_hp(double amount);
    double add_hp(double amount);

    void act(double dt, Actions actions);
    void startAttack(Actions actions);
    void face(Actions actions);

    AttrList attributes_;
    std::optional<BattleData> valueStore_;  ///< a second copy, once the unit is on screen
    std::vector<std::unique_ptr<Skill>> skills_;
    const std::vector<Unit*>* friends_;
    const std::vector<Unit*>* enemies_;
    std::optional<Facing> dir_;
    std::optional<bool> inCd_;  ///< whether it is busy, as last recorded
    double hitValue_ = 0;
};

}  // namespace game::combat
