/*
 * Runs one unit through a fight: its attributes, life, SP and behaviour in each step. update runs
 * the cooldowns and SP recovery, carries out a manual request or calls act, and then turns the
 * unit and runs its timed passives. Hits and heals enter through attacked, which changes the life,
 * lets passives react and only then records the result. Targets are judged by the snapshots in
 * snap, so these must be taken before the units are updated. What happens is added to the Actions
 * passed along and partly shown on the view.
 */
#include "app/combat/units/Unit.h"

#include <algorithm>
#include <utility>

#include "app/combat/attributes/Power.h"
#include "app/combat/simulation/FightState.h"
#include "app/combat/skills/SkillChoice.h"
#include "app/combat/skills/Timeline.h"

namespace game::combat {

namespace {

constexpr double SLOWEST_ATTACK = 3.5, FASTEST_ATTACK = 0.33;
constexpr double SECONDS_PER_SPEED = 0.0004318181818181818;
constexpr double SP_FOR_KILL = 300, SP_FOR_ROUND = 100;

/// Those who stand in front, or dodge and heal, gain less from being hurt.
double spShareOfDamage(Job job) {
    if (job == Job::WARRIOR) return 0.7;
    return job == Job::THIEF || job == Job::MINISTER ? 0.8 : 1;
}

Preview::Skill previewOf(const Skill& skill, int type) {
    return {type, skill.id(), skill.initialCooldown(), skill.conf.Skill_Cost.cooldown};
}

}  // namespace

Unit::Unit(FightState& shared, int guid, int64_t id, UnitType type, const AttrList& attributes)
    : Fighter(guid, id, type),
      shared(shared),
      attributes_(attributes),
      friends_(&shared.snap_list[isOnSide1() ? 0 : 1]),
      enemies_(&shared.snap_list[isOnSide1() ? 1 : 0]),
      dir_(isOnSide1() ? Facing::RIGHT : Facing::LEFT) {
    hp_ = maxHP();
}

int64_t Unit::skillOnButton(int button) const {
    // Buttons count from 1. Button 0 wraps round to a huge place, so the check against the size
    // rejects it as well.
    const size_t place = size_t(button - 1);
    return place < skill_list.list.size() ? skill_list.list[place]->id() : 0;
}

void Unit::bind(UnitView& view) {
    Fighter::bind(view);
    std::map<int, double> attributes;
    // From here on stored() reads this copy first, so a change has to go through set_attrib, which
    // writes both.
    for (int id = 1; id <= Attrib::ATTRIB_MAX; ++id) attributes[id] = attributes_[id];
    valueStore_.emplace(sp_.cur, attributes);
}

Preview Unit::get_preview() const {
    Preview preview{.guid = g_guid(),
                    .id = id(),
                    .type = type(),
                    .max_hp = maxHP(),
                    .comming_hp = hp_,
                    .left_hp = hp_,
                    .att_sp = std::floor(get_attrib(Attrib::ATTSPEED) * 1000),
                    .mv_sp = std::floor(get_attrib(Attrib::MOVESPEED) * 1000),
                    .init_sp = sp_.cur,
                    .left_sp = sp_.cur,
                    .att_range = get_attrib(Attrib::ATTRANGE),
                    .combo = comboSkill(),
                    .equip_list = traits.equips,
                    .power = int64_t(calc_power_by_atrib_list(shared.tables, attributes_).power)};
    // A replaced skill adds its replacement to skill_list_new only; skill_list keeps one id for
    // each active skill.
    for (const Skill* skill : skill_list.list) {
        preview.skill_list.push_back(skill->id());
        preview.skill_list_new.push_back(previewOf(*skill, Preview::Skill::ACTIVE));
        if (skill->id() == Preview::REPLACED_SKILL && skill->replace_skill)
            preview.skill_list_new.push_back(
                previewOf(*skill->replace_skill, Preview::Skill::ACTIVE));
    }
    if (skill_list.combo)
        preview.skill_list_new.push_back(previewOf(*skill_list.combo, Preview::Skill::COMBO));
    return preview;
}

// Each skill has its own allocation, so the plain pointers in skill_list stay valid while skills_
// grows.
Skill& Unit::keep(std::unique_ptr<Skill> skill) { return *skills_.emplace_back(std::move(skill)); }

// ---- Attributes

void Unit::set_attrib(int id, double value) {
    attributes_.set_attrib(id, value);
    if (valueStore_) valueStore_->setatt(id, value);
}

double Unit::attackInterval() const {
    // More speed shortens the interval: a stored 1000 gives 3.5 - 0.43, about 3.07 seconds. The
    // lower limit holds before the buffs, so that they start from a sensible interval, and again
    // after them, so that haste cannot get below 0.33.
    const double own = SLOWEST_ATTACK - stored(Attrib::ATTSPEED) * SECONDS_PER_SPEED;
    return std::max(buffs.hastened(std::max(own, FASTEST_ATTACK)), FASTEST_ATTACK);
}

// ---- Life

void Unit::attacked(Blow& blow, Actions actions) {
    act::Hit& hit = blow.hit;
    // The snapshot dates from the start of the step, so a unit that has died since can still be
    // hit, but no longer healed.
    if (!snap || (hit.value < 0 && hp_ <= 0)) return;
    hit.skill_id = blow.skill ? blow.skill->id() : 0;
    hit.hitter_guid = blow.hitter.g_guid();
    hit.cur_hp = hp_;
    if (hit.value > 0)
        takeDamage(blow, actions);
    else if (hit.value < 0)
        takeHealing(hit, actions);

    // What the hit has set off is recorded before it, so it has to tell of the life that is left
    // after all that.
    if (hp_ <= 0) hit.relive.reset();
    // A cur_hp of -1 is kept when the unit was dead before the hit and still is.
    if (hit.relive)
        hit.relive = hp_;
    else if (hit.cur_hp >= 0 || hp_ > 0)
        hit.cur_hp = hp_;
    actions.add(g_guid(), hit);
    if (!blow.combo) view().doInjured(hit);
}

void Unit::takeDamage(Blow& blow, Actions actions) {
    act::Hit& hit = blow.hit;
    Unit& hitter = blow.hitter;
    const double oldHP = hp_;
    if (blow.skill && blow.skill->damageKind() != DamageKind::NONE)
        hit.shield = buffs.absorb(hit.value, blow.skill->damageKind(), actions);
    hit.cur_hp = reduce_hp(hit.value);
    // Counts the whole hit, even beyond the life that was left: 80 damage against 50 life adds 80
    // here, but reduce_hp adds only 50 to shared.hit.
    hitter.hitValue_ += hit.value;
    if (hitter.attack) hitter.attack->total_value += hit.value;
    // The value was above 0 on entry, so it ends here when shields have taken all of it: no SP and
    // no reactions.
    if (hit.value <= 0) return;

    // Exactly 0 comes only from the blow that takes the last life. Later blows get -1 from
    // reduce_hp, so a kill is rewarded once.
    if (hit.cur_hp == 0) {
        hitter.gainSP(SP_FOR_KILL, actions);
        if (blow.skill) ++blow.skill->kill_num;
    }
    // A warrior who loses 200 of 1000 life with an SP limit of 1000 gains 0.2 * 1000 * 0.7 = 140.
    gainSP(hit.value / std::max(maxHP(), 1.0) * sp_.max * spShareOfDamage(traits.job), actions);
    Passives::react(*this, oldHP, blow, actions);
}

void Unit::takeHealing(act::Hit& hit, Actions actions) {
    // Healing is negative, so floor rounds it up in size: -101 with a bonus of 250 becomes
    // -126.25, then -127. The limit of 0 keeps a large malus from turning a heal into damage.
    if (const double bonus = get_attrib(Attrib::HEALTH2); bonus != 0)
        hit.value = std::min(std::floor(hit.value * (1 + bonus / 1000)), 0.0);
    hit.cur_hp = add_hp(-hit.value);
    passives.add_hp_cb(actions);
}

double Unit::reduce_hp(double amount) {
    if (hp_ <= 0) return -1;
    const double lost = std::min(amount, hp_);
    hp_ -= lost;
    if (type() != UnitType::CAT_RUN) shared.hit[isOnSide1() ? 1 : 0] += lost;
    return hp_;
}

double Unit::add_hp(double amount) { return hp_ = std::min(hp_ + amount, maxHP()); }

void Unit::revive(double life) {
    add_hp(life);
    setSP(0);
    buffs.clear();
}

// ---- SP

void Unit::setSP(double sp) {
    sp_.cur = sp;
    if (valueStore_) valueStore_->setSP(sp);
}

void Unit::fillSP(double sp) {
    sp_.max = sp;
    setSP(sp);
}

void Unit::update_sp(double amount, Actions actions) {
    if (!skill_list.combo) return;
    // Only gains are blocked or scaled; a cost always counts in full.
    if (amount > 0) {
        if (snap && buffs.holds(BuffType::NO_SP_GAIN)) return;
        if (const double factor = attributes_[Attrib::MONSTER_SP_GAIN]; factor > 0)
            amount *= factor;
    }
    setSP(std::max(std::min(sp_.cur + amount, sp_.max), 0.0));
    actions.add(g_guid(), act::SpUpdate{sp_.cur});
}

void Unit::gainSP(double amount, Actions actions) {
    update_sp(amount, actions);
    shared.fight.update_sp_to_ctrl(*this);
}

bool Unit::paySP(double cost, Actions actions) {
    if (sp_.cur < cost) return false;
    gainSP(-cost, actions);
    return true;
}

// ---- Acting

void Unit::update(double dt, Actions actions) {
    if (traits.isIdle) return;
    cooldowns().run(dt);
    gainSP(sp_.recover * dt, {});

    // Read before the exchange empties qte. A cast takes the place of act, so the unit neither
    // walks nor starts an ordinary attack in the same step.
    const bool startsSkill = qte && qte->kind == ManualRequest::CAST;
    if (qte) do_qte(*std::exchange(qte, std::nullopt), actions);
    if (!startsSkill) act(dt, actions);
    face(actions);
    passives.update_cb(dt, actions);
}

void Unit::do_qte(const ManualRequest&, Actions) { throw CombatError("baserole no qte"); }

void Unit::act(double dt, Actions actions) {
    const AttackState state = update_attack(*this, dt, actions);
    const bool busy = state == AttackState::BUSY || control.isHeld();
    // inCd_ is empty at the start of a round, so the first state is recorded whichever it is.
    if (inCd_ != busy) {
        inCd_ = busy;
        actions.add(g_guid(), act::Busy{busy});
    }
    if (busy) return;
    if (state == AttackState::FREE) attack.reset();

    if (targeting.destination()) return targeting.move(dt, actions);
    if (targeting.check_target(actions) || targeting.find_target(actions)) {
        targeting.do_idle(actions);
        if (state == AttackState::FREE) startAttack(actions);
    } else if (targeting.target()) {
        targeting.move(dt, actions);
    }
}

void Unit::startAttack(Actions actions) {
    // Asked before the choice of a skill and overwritten each time, so an old multiplier does not
    // linger. Life is passed as a share of 1, not in percent.
    if (check_ai) check_ai_ret = check_ai->check(shared.fight.cur_time(), hp_ / maxHP());
    if (Skill* skill = chooseSkill(*this)) combat::attack(*skill, actions);
}

void Unit::face(Actions actions) {
    const Unit* target = targeting.target();
    std::optional<double> x = targeting.destination();
    if (!x && target && target->snap) x = target->snap.at.x;
    if (!x) return;

    const Facing dir = snap.at.x < *x ? Facing::RIGHT : Facing::LEFT;
    // dir_ takes the new side even when nothing is recorded; after refresh it is empty, so the
    // first turn of a round is recorded.
    if (dir == std::exchange(dir_, dir)) return;
    view().setFlip(dir);
    actions.add(g_guid(), act::Flip{dir});
}

void Unit::master_skill_end(Actions actions) {
    shared.manualSkills.ended(*this);
    actions.add(g_guid(), act::QteEnd{});
    shared.fight.screen().masterSkillEnd();
}

void Unit::refresh() {
    view().removeAllBuffs();
    update_sp(SP_FOR_ROUND);

    buffs.clear();
    targeting.reset();
    passives.refresh();
    position_ = home();
    dir_.reset();
    total_time = 0;
    control = {};
    attack.reset();
    qte.reset();
    inCd_.reset();

    for (size_t place = 0; place < skill_list.list.size(); ++place) {
        const Skill& shown = *skill_list.list[place];
        // A replacement that the skill itself owns leaves the button as it is; another one takes
        // over the place for good, with its icon.
        if (!shown.replace_skill || shown.replace_skill == shown.replacement.get()) continue;
        skill_list.list[place] = shown.replace_skill;
        shared.fight.screen().doSkillIcon(int(place) + 1, shown.replace_skill->id());
    }
}

}  // namespace game::combat
