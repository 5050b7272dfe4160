// What happens to a unit: hits, control states, death and revival, and its part in a combo.

#include <cmath>

#include "app/Registry.h"
#include "app/components/Shaker.h"
#include "app/components/figures/Character.h"
#include "app/config/table/Tables.h"
#include "app/events/BattleEvents.h"
#include "app/events/EventManager.h"
#include "app/manager/IxoAudio.h"
#include "app/module/battle/fighters/BattleBaseRole.h"
#include "app/module/battle/skills/SkillEffects.h"
#include "engine/base/Random.h"

namespace game::battle {

using namespace engine;
using combat::HitType;

namespace {

/// The tags of actions.
enum { DYING = 1, ZOOMING };

// The tens digit marks a critical hit, and the last digit is the style that showNumber() passes
// on: 12 is a critical hit of style 2, while 2 is a plain one of the same style.
bool isCritical(int hitType) { return hitType / 10 == 1; }

bool isMarked(const combat::act::Hit& hit) {
    // Asked first, so that such a hit gets no mark even when it has a shield value.
    if (hit.hit_type == HitType::NO_DAMAGE) return false;
    return hit.hit_type == HitType::MISS || hit.hit_type == HitType::IMMUNE_TO_MAGICAL ||
           hit.hit_type == HitType::IMMUNE_TO_PHYSICAL || hit.shield > 0;
}

HpChange changeOf(const ShownHit& shown, const SkillRow* skill, double value) {
    const combat::act::Hit& hit = shown.hit;
    HpChange change{.delta = -value, .skill_id = hit.skill_id};
    if (!shown.isLast) {
        // The portions may use up the shown life before the whole hit is over. This keeps
        // hpChange() from calling dead() at 0 when the unit survives the hit or is brought back by
        // it.
        change.keepAlive = hit.cur_hp > 0 || hit.relive;
        return change;
    }
    // A revival's life goes before cur_hp: with a cur_hp of 0 and a relive of 300, the unit ends
    // at 300.
    change.absolute = hit.relive.value_or(hit.cur_hp);
    change.force = hit.relive.has_value();
    // By the time a late hit shows, the fight may have dealt others, so its change is marked
    // relative. showHit() may still turn it into an absolute one.
    const bool late = skill && skill->Dam_Delay > 0 &&
                      (skill->Script_Type != SkillScript::PROP || hit.hit_type == HitType::TICK);
    change.relative = late && !hit.relive;
    return change;
}

}  // namespace

// ---- Hits

void BattleBaseRole::doInjured(const combat::act::Hit& hit) {
    doInjured({hit}, field_.roleOf(hit.hitter_guid).get());
}

void BattleBaseRole::doInjured(const ShownHit& shown, const BattleBaseRole* hitter) {
    const auto* skill = ixo.data->find<SkillRow>(shown.hit.skill_id);
    // The effect shows at once, while the number, the loss of life and the flinch wait for
    // Dam_Delay. Without a hitter the blow is taken to come from the side that the unit faces.
    if (skill && shown.hit.hit_type != HitType::TICK)
        effects_.hit(*skill, hitter ? hitter->flip() : opposite(flip_));
    const AttackKind kind = hitter ? hitter->data().Att_Type : AttackKind::PHYSICAL_LANE;
    // Noted before any delay, so a late hit that shows earlier can already use the life after the
    // newest one.
    if (shown.isLast) newestHp_ = shown.hit.relive.value_or(shown.hit.cur_hp);
    if (!skill || skill->Dam_Delay <= 0) return showHit(shown, skill, kind);
    ++lateHits_;
    // Dam_Delay counts tenths of a second, so 5 waits for 0.5. The hit and the hitter's kind are
    // copied, because the hitter may be gone when this runs.
    after(skill->Dam_Delay / 10, [=, this] {
        // Counted down first, so that showHit() finds 0 when no other late hit waits.
        --lateHits_;
        showHit(shown, skill, kind);
    });
}

void BattleBaseRole::showHit(const ShownHit& shown, const SkillRow* skill, AttackKind hitter) {
    const combat::act::Hit& hit = shown.hit;
    const double value = std::ceil(hit.value);
    if (isCritical(hit.hit_type)) ixo.evt->post(BATTLE_SHAKE_EVENT);
    showNumber(shown, int64_t(value));

    const bool relives = hit.relive && shown.isLast;
    // Must come before hpChange(), which ignores a unit that is still marked dead.
    if (relives) revive();
    if ((value != 0 || relives) && !super_) {
        HpChange change = changeOf(shown, skill, value);
        // The last of the late hits puts the life right, and who falls is for the fight to say.
        if (change.relative && (lateHits_ == 0 || hit.cur_hp <= 0 || hp_ <= value)) {
            // With a life of 100 and late hits of 30 and 20, the first goes by its delta and the
            // last takes newestHp_, which is 50.
            change.relative = false;
            change.absolute = newestHp_;
        }
        hpChange(change);
    }
    // Healing has a value below 0 and so causes no flinch, nor do hit types below 0.
    if (hit.hit_type >= 0 && value > 0) onInjured(skill, hitter, shown.isCombo);
}

void BattleBaseRole::showNumber(const ShownHit& shown, int64_t value) {
    if (!parent()) return;
    const combat::act::Hit& hit = shown.hit;
    BattleNumFactory& numbers = field_.numbers;
    // A cut-scene borrows the unit, but not what heals it.
    Node& layer = value < 0 && parentLayer_ ? *parentLayer_ : *parent();
    const Vec2 pos = toNode(layer, {0, body().height / 2});
    if (value > 0)
        numbers.showDamage(layer, {.value = value,
                                   .pos = pos,
                                   .toRight = flip_ == Facing::LEFT,
                                   .crit = isCritical(hit.hit_type),
                                   .combo = shown.isCombo,
                                   .style = std::max(hit.hit_type, 0) % 10});
    else if (value < 0)
        numbers.showHealth(layer, {.value = -value, .pos = pos, .combo = shown.isCombo});
    else if (isMarked(hit))
        numbers.showSpecial(
            layer,
            {.pos = pos, .combo = shown.isCombo, .kind = hit.hit_type, .shield = hit.shield});
}

void BattleBaseRole::onInjured(const SkillRow* skill, AttackKind hitter, bool isCombo) {
    const bool grabs = skill && skill->Script_Type == SkillScript::PROP;
    // In a combo only a PROP skill makes the unit flinch, and then by force, so that each portion
    // starts the flinch anew although INJURED plays already.
    if (!checkAIHode() && (!isCombo || grabs)) setAction(action::INJURED, false, isCombo);
    Shaker::jitter(*view_, 0.06, {-2.0 * signOf(flip_), 0});
    // The general effect stands in for a skill that brings none of its own for the hit.
    if (!skill || !hasEffects(*skill, SkillPhase::HIT)) effects_.injure(hitter, flip_);
    if (skill) ixo.audio->playSkill(skill->Skill_ID, 2);
}

void BattleBaseRole::hpChange(const HpChange& change) {
    const std::optional<double> next = change.appliedTo(hp_);
    if (!next || isDeadState_) return;
    hp_ = std::min(*next, data_.HP);
    // A boss reports to the top bar alone. Others use their own bar, which stays hidden for
    // doubles and during a combo, and the party's units also report to their buttons.
    if (data_.showBossHpBar) {
        ixo.evt->post(BATTLE_BOSSHP_EVENT, hpPercent());
    } else {
        if (!super_ && !comboData_) bars_.showHp(hpPercent());
        if (camp() == MY_PART) ixo.evt->post(BATTLE_HP_EVENT, {skillIndex, hpPercent()});
    }
    if (hp_ == 0 && !change.keepAlive) dead(change.skill_id);
}

void BattleBaseRole::setHpBar(Node& bossNode) {
    bars_.setBossNode(bossNode);
    ixo.evt->post(BATTLE_BOSSHP_EVENT, hpPercent());
}

// ---- Control states

void BattleBaseRole::standStill(bool on) {
    // The fight may have begun the next attack by the time the state is taken off.
    if (on || !checkAttackString()) idle(on || skeleton().action() != action_);
}

void BattleBaseRole::setVertigo(bool on) { standStill(vertigo_ = on); }

// The flag changes before idle() runs, so when the frost ends refuses() no longer turns an
// unforced idle down.
void BattleBaseRole::setFrozen(bool on) { standStill(frozen_ = on); }

void BattleBaseRole::setHold(bool on) {
    standStill(hold_ = on);
    // Only the figure flinches, while action_ stays IDLE. When the hold is taken off, standStill()
    // sees that the two differ and forces the figure back to idle.
    if (on && !checkDeadState()) skeleton().setAction(action::INJURED);
}

void BattleBaseRole::setSlient(bool on) {
    silent_ = on;
    if (camp() == MY_PART) ixo.evt->post(BATTLE_SLIENT_EVENT, {skillIndex, on});
}

// ---- Death and revival

void BattleBaseRole::dead(int64_t skill_id) {
    if (checkDeadState()) return;
    isDeadState_ = true;
    // A paused figure couldn't play its death.
    resumeView();
    // The unit counts as dead at once, but the fall waits for the next frame, so that a revival
    // before then can cancel it by this name.
    nextFrame("dead", [this, skill_id] { onDead(skill_id); });
}

void BattleBaseRole::onDead(int64_t skill_id) {
    // Has to come before knockAway(), which uses the same walk.
    stopMove();
    const auto* skill = ixo.data->find<SkillRow>(skill_id);
    if (skill && skill->Kill_Crash && random(1, 10) < 3)
        walk_.knockAway(flip_, field_.layerManager.getScreenBound(), position().y);
    bars_.fall();
    removeAllBuffs();
    shadow_->setVisible(false);
    setAction(action::DEAD);
    if (camp() == MY_PART) ixo.evt->post(BATTLE_DEAD_EVENT, skillIndex);
}

void BattleBaseRole::afterDead() {
    // The fade and the timer after it carry the same tag, so that getUp() can stop both.
    view_->run(act::fadeOut(0.3), DYING);
    after(
        0.3,
        [this] {
            setVisible(false);
            perFrame([this](double, TimerId timer) {
                // This timer doesn't carry the tag, so it has to notice a revival by itself. Until
                // then it drops one effect a frame.
                if (!isDeadState_ || !effects_.dropOne()) stop(timer);
            });
        },
        DYING);
}

void BattleBaseRole::revive() {
    if (super_) return;
    // A unit that isn't dead skips getting up, but still gets the effect and loses its buffs.
    if (std::exchange(isDeadState_, false)) getUp();
    for (const char* index : {"", "_Add"})
        BattleEffectFactory::createEffect(
            *this, {.file = "effect_revive", .index = index, .zOrder = 3, .autoRem = true});
    removeAllBuffs();
}

/// A friend's skill may bring back one whose fall has been shown already.
void BattleBaseRole::getUp() {
    cancelNextFrame("dead");
    // If the fall hasn't begun, cancelling it was enough, and the unit goes on with its action.
    if (action_ != action::DEAD) return;
    stopMove();
    stopTag(DYING);
    view_->stopTag(DYING);
    view_->setOpacity(255);
    shadow_->setVisible(true);
    setVisible(true);
    // While the name is DEAD even the forced idle below would be refused.
    action_.clear();
    setAction(action::IDLE, true, true);
}

bool BattleBaseRole::doRevive() {
    // Taking the life out means that a second call revives nothing and returns false.
    const std::optional<double> life = std::exchange(reviveData_, {});
    if (!life) return false;
    revive();
    hpChange({.absolute = life, .force = true});
    return true;
}

// ---- Its part in a combo

void BattleBaseRole::setSuper(bool on) {
    super_ = on;
    shadow_->setVisible(!on);
}

void BattleBaseRole::recordCombo() {
    // Stops a zoom still under way, so that growing and shrinking don't both set the scale.
    view_->stopTag(ZOOMING);
    view_->run(act::scaleTo(0.4, data_.Combo_Zoom / 1000), ZOOMING);
}

void BattleBaseRole::releaseCombo() {
    view_->stopTag(ZOOMING);
    view_->run(act::scaleTo(0.4, zoom()), ZOOMING);
    skeleton().setToSetupPose();
    idle();
}

void BattleBaseRole::setCombo(std::optional<std::vector<int>> targets) {
    if (isDeadState_) return;
    comboData_ = std::move(targets);
    showBuffEft(!comboData_);
    shadow_->setVisible(!comboData_);
    // comboData_ is empty by now, so checkComboing() is false and the forced idle can replace the
    // COMBO action.
    if (!comboData_) return idle(true);
    bars_.hideHp();
    clean();
}

// Both are needed: after setCombo() the unit still accepts actions until COMBO itself has begun.
bool BattleBaseRole::checkComboing() const { return comboData_ && action_ == action::COMBO; }

}  // namespace game::battle
