#pragma once

#include "app/combat/record/Actions.h"

/// The two interfaces through which a fight is shown. A fight needs neither, and each operation
/// does nothing unless it is overridden.
///
/// Simulated, replayed and streamed fights call them alike, from within `do_frame`, `do_combo`,
/// `next_round` and the story's hooks. An override may call `stop`, `run` and `do_QTE`, but must
/// not step or destroy the fight. Units are named by guid
/// (`Fight::get_role_by_guid(guid)->render()` is a unit's view, null when it has none); places are
/// on the strip, 960 wide.
namespace game::combat {

class Fighter;

/// The figure of one unit. It and its unit may end in either order: each lets go of the other.
class UnitView {
public:
    UnitView() = default;
    UnitView(const UnitView&) = delete;
    UnitView& operator=(const UnitView&) = delete;
    virtual ~UnitView();

    /// Its unit, from `Fight::binding` on.
    Fighter* logic() const { return logic_; }

    /// In every step in which the unit walks. Without `y` it is only put right and doesn't walk.
    virtual void doMove(double /*x*/, std::optional<double> /*y*/, bool /*walking*/) {}
    virtual void doIdle() {}
    virtual void setFlip(Facing /*flip*/) {}
    virtual void doFlash(const act::Flash&) {}

    /// An attack or a skill begins. Only those with a motion are shown.
    virtual void doSkill(const act::Skill&) {}
    /// The cast bar starts.
    virtual void doSing(double /*seconds*/) {}
    virtual void stopSing() {}
    /// The unit launches a projectile, from its own place or from where the last one has landed.
    /// The projectile's view ends itself.
    virtual void doFly(const act::Fly&, std::optional<Point> /*from*/) {}
    /// A zone of the unit's lies on the ground until `removeZone` names it.
    virtual void doCreateZone(const act::Zone&) {}
    virtual void removeZone(int /*zone_guid*/) {}

    /// The unit is hit, healed or missed, but for the hits of a combo.
    virtual void doInjured(const act::Hit&) {}
    /// A buff that only raises attack, defence, criticals or speed is added again at each renewal
    /// and never removed. A revival takes all buffs away without a word.
    virtual void addBuff(int64_t /*buff_id*/, bool /*show*/) {}
    virtual void removeBuff(int64_t /*buff_id*/) {}
    /// Between two rounds.
    virtual void removeAllBuffs() {}

    /// Another unit's manual skill holds the battle, or doesn't. One of the two comes in every
    /// step, so both must be cheap when nothing changes.
    virtual void pauseView() {}
    virtual void resumeView() {}

private:
    friend class Fighter;
    Fighter* logic_ = nullptr;
};

/// The battle scene with its controls. It must outlive the fight's last step. Slots are those of
/// the player's side, 1 to 10; buttons are the leader's skills, 1 to 3.
class BattleScreen {
public:
    virtual ~BattleScreen() = default;

    virtual void updateTime(int /*secondsLeft*/) {}
    /// The greatest SP comes once, from `init_sp_to_ctrl`.
    virtual void updateSP(int /*slot*/, double /*sp*/, std::optional<double> /*max*/) {}
    /// In every step but those of a replay; 100 is ready.
    virtual void setSkillCooldown(int /*button*/, double /*percent*/) {}
    virtual void setComboCooldown(int /*slot*/, double /*percent*/) {}

    /// A manual skill no longer holds the battle: it has run its course, its leader has fallen, or
    /// the round is decided. May come twice for one skill.
    virtual void masterSkillEnd() {}
    /// Another skill has taken a button's place.
    virtual void doSkillIcon(int /*button*/, int64_t /*skill_id*/) {}
    /// A combo has been fought out at once. The scene stops the fight and shows it; the window for
    /// the chain's next combo is COMBO_DELAY. The arguments live only for the call.
    virtual void doCombo(Fighter& /*performer*/, const act::Combo&) {}
};

}  // namespace game::combat
