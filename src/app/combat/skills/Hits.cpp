/*
 * Turns a skill's reach into damage, healing and buffs. A roll first fixes whether a target is hit
 * and critically; hit then takes the base amount from hit_func, cuts it to this hit's share,
 * applies critical, combo, bonus and damage-taken factors in turn, and draws the final whole
 * number. Damage is above 0 and healing below 0 all the way through. The Blow goes to the unit's
 * attacked before buffs and life steal follow. Luck comes from the fight's shared dice.
 */
#include "app/combat/skills/Hits.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "app/combat/simulation/FightState.h"
#include "app/combat/units/Unit.h"
#include "app/config/battle/CombatRules.h"

namespace game::combat {

namespace {

/// The defence at which damage is halved.
constexpr double DEFENCE_SCALE = 85000;
// CRITICAL is only a base, to which criticalFactor adds the owner's CRIFORCE; the other two are
// used as they stand.
constexpr double CRITICAL = 1.5, STRONG_ATTACK = 1.5, LUCKIEST = 1.05;
/// By the number of marks that a combo has used up on its target.
constexpr std::array<double, 5> MARK_FACTORS = {1, 1.2, 1.5, 1.8, 2.2};

// The kinds that can miss or be critical. Fixed damage, healing by life and pure buffs draw no
// luck in the rolls.
bool isRolled(const Skill& skill) {
    const DamageKind kind = skill.damageKind();
    return kind == DamageKind::PHYSICAL || kind == DamageKind::MAGICAL ||
           kind == DamageKind::HEAL_BY_ATTACK;
}

// In thousandths, with 10 for each point of HIT or DODGE: a base of 950, HIT 3 and DODGE 8 give
// 950 + 30 - 80 = 900.
double hitChance(double base, const Skill& skill, const Unit& target) {
    return base + 10 * skill.owner.get_attrib(Attrib::HIT) - 10 * target.get_attrib(Attrib::DODGE);
}

Target rollWith(double chance, const Skill& skill, Unit& target) {
    // A miss returns before the critical roll, so it costs one draw where a hit costs two.
    if (isRolled(skill) && !skill.owner.shared.dice.perMille(chance)) return {&target, false};
    return rollSureTarget(skill, target);
}

double attackOf(const Unit& unit) {
    return unit.get_attrib(Attrib::PHYATT) + unit.get_attrib(Attrib::MAGATT);
}

bool isImmune(const Unit& target, DamageKind kind) {
    // A skill that only buffs is never stopped here, while NO_HARM stops all other kinds, healing
    // too.
    return kind != DamageKind::NONE &&
           (target.buffs.holds(BuffType::NO_HARM) ||
            (kind == DamageKind::PHYSICAL && target.buffs.holds(BuffType::NO_PHYSICAL)) ||
            (kind == DamageKind::MAGICAL && target.buffs.holds(BuffType::NO_MAGICAL)));
}

/// One of a skill's several hits or pulses: its amount, and whether it brings the skill's buffs.
struct Share {
    double amount;
    bool bringsBuffs = true;
};

/// A hit beyond the end of `Skill_Value` deals what the last one does.
double percentOfHit(const Skill& skill, int number) {
    const std::vector<double>& percents = skill.conf.Skill_Value;
    if (percents.empty()) return 100;
    // The clamp also lets 0 stand for the first hit.
    return percents[size_t(std::clamp(number, 1, int(percents.size())) - 1)];
}

Share shareOf(double amount, const Skill& skill, const HitContext& context) {
    // A zone brings its buffs with the pulse that reaches the end of Skill_Value, and with each
    // pulse from there on; an empty list lets every pulse bring them.
    if (const auto* pulse = std::get_if<ZonePulse>(&context))
        return {amount * percentOfHit(skill, pulse->idx) / 100,
                pulse->idx >= std::ssize(skill.conf.Skill_Value)};
    if (const auto* manual = std::get_if<ManualHit>(&context)) return {amount * manual->multiplier};

    const std::optional<Attack>& attack = skill.owner.attack;
    // Combos, flying skills and passives don't follow the hit count of the owner's attack, so they
    // keep the full amount and bring their buffs each time.
    if (skill.combo || skill.fly || skill.isPassive() || !attack) return {amount};
    if (percentOfHit(skill, 1) != 100) amount = amount * percentOfHit(skill, attack->hit_idx) / 100;
    // Buffs come with the last hit only, so hit_idx must already count the present one. With {40,
    // 60} and an amount of 500, hit 1 deals 200 and hit 2 deals 300 with the buffs.
    return {amount, attack->hit_idx == attack->hit_num};
}

double criticalFactor(const Unit& owner) {
    // A set check_ai_ret replaces the whole factor, CRIFORCE included; the same value makes
    // rollTarget critical without a draw.
    return owner.check_ai_ret.value_or(CRITICAL + owner.get_attrib(Attrib::CRIFORCE));
}

double withCombo(double amount, const ComboHit& combo) {
    // A combo_num of 2 and three marks give 1.2 * 1.8 = 2.16. Marks beyond four count as four,
    // which keeps the index inside the table.
    return amount * (1 + combo.combo_num / 10.0) *
           MARK_FACTORS[size_t(std::min(combo.tag_type, 4))];
}

/// What the skill adds against the target's job, and then against its share of life.
double withBonuses(double amount, const Skill& skill, const Unit& target) {
    const auto add = [&](const BuffMeta& bonus) {
        const BuffMeta::Effect effect = bonus.firstEffect();
        // Both parts push the amount away from 0, and the percentage is taken before the value is
        // added: 100 with value 20 and percent 0.1 becomes 130, and a heal of -100 becomes -130. A
        // further bonus builds on that result.
        amount = amount + (amount >= 0 ? effect.value : -effect.value) + amount * effect.percent;
    };
    for (const BuffMeta& bonus : skill.buff_list)
        if (bonus.againstJob() == target.traits.job) add(bonus);
    for (const BuffMeta& bonus : skill.buff_list)
        if (const auto life = bonus.againstLife(); life &&
                                                   double(life->from) <= target.HP_percent() &&
                                                   target.HP_percent() <= double(life->to))
            add(bonus);
    return amount;
}

/// Draws the whole number that is finally dealt or healed.
double drawn(double amount, const Skill& skill) {
    const Unit& owner = skill.owner;
    Dice& dice = owner.shared.dice;
    if (amount > 0) {
        const bool isStrong = skill.normal && owner.buffs.holds(BuffType::STRONG_ATTACKS);
        const double damage = dice.between(amount, LUCKIEST * amount);
        // Rounding down could leave 0, so damage that lands is at least 1.
        return std::max(std::floor(isStrong ? damage * STRONG_ATTACK : damage), 1.0);
    }
    if (amount < 0) {
        // The bounds are swapped because healing is negative and the lower one comes first.
        // Rounding down favours the healed: -10.2 becomes -11.
        const double healing = dice.between(LUCKIEST * amount, amount);
        return std::floor(healing * (1 + owner.get_attrib(Attrib::HEALTH) / 1000));
    }
    return 0;
}

/// Works out a hit that neither misses nor meets an immunity.
act::Hit landed(double amount, const Skill& skill, const Target& target,
                const HitContext& context) {
    int type = HitType::PLAIN;
    if (target.baoji) {
        amount *= criticalFactor(skill.owner);
        type = HitType::CRITICAL;
    }
    if (const auto* combo = std::get_if<ComboHit>(&context)) {
        amount = withCombo(amount, *combo);
        type += combo->tag_type;
    }
    // The bonuses' flat values come after the critical and combo factors, so those don't multiply
    // them, but the target's damage-taken factor does.
    amount = withBonuses(amount, skill, *target.data);
    amount *= 1 + target.data->buffs.damageTaken() / 100;
    return {.value = drawn(amount, skill), .hit_type = type};
}

// Uses the first such buff alone. Damage 37 with percent 0.1 and value 5 gives 8.7 and heals 8. It
// goes straight to attacked and not through hit, so it draws no luck and starts no further steal.
void stealLife(Unit& owner, double damage, Actions actions, bool inCombo) {
    const Buff* buff = owner.buffs.first(BuffType::LIFE_STEAL);
    if (!buff) return;
    const BuffMeta::Effect effect = buff->meta.firstEffect();
    Blow healing{
        owner, buff->skill, {-std::floor(damage * effect.percent + effect.value)}, inCombo};
    owner.attacked(healing, actions);
}

}  // namespace

Target rollTarget(const Skill& skill, Unit& target) {
    if (skill.owner.check_ai_ret) return {&target, true, true};
    return rollWith(hitChance(950, skill, target), skill, target);
}

Target rollChannelTarget(const Skill& skill, Unit& target) {
    // The cap comes before the draw: a chance of 900 + 200 = 1100 counts as 950.
    return rollWith(std::min(hitChance(900, skill, target), 950.0), skill, target);
}

Target rollSureTarget(const Skill& skill, Unit& target) {
    if (!isRolled(skill)) return {&target};
    const bool physical = skill.damageKind() == DamageKind::PHYSICAL;
    const double critical = skill.owner.get_attrib(physical ? Attrib::PHYCRI : Attrib::MAGCRI);
    const double resisted = target.get_attrib(physical ? Attrib::PHY_ANTICRI : Attrib::MAG_ANTICRI);
    // In thousandths: 30 critical against 12 resistance gives 300 - 120 = 180. Healing by attack
    // uses the magical pair.
    return {&target, true, skill.owner.shared.dice.perMille(critical * 10 - resisted * 10)};
}

double calc_hit(const Skill& skill, const Unit& target) {
    const Unit& owner = skill.owner;
    const bool physical = skill.damageKind() == DamageKind::PHYSICAL;
    const double armour = target.get_attrib(physical ? Attrib::PHYDEF : Attrib::MAGDEF);
    const double mitigation = target.get_attrib(physical ? Attrib::PHYMIT : Attrib::MAGMIT) / 100;
    const double penetration = owner.get_attrib(physical ? Attrib::BLOCK : Attrib::MAGPEN);
    const double bonus = owner.get_attrib(physical ? Attrib::ATTRIB_PHY_UP : Attrib::ATTRIB_MAG_UP);

    // Each point of penetration takes off two of armour, and the result may fall below 0 but not
    // to -85000. calc_k gets this defence too, so it must be settled first.
    const double defence = std::max(armour - 2 * penetration, 1 - DEFENCE_SCALE);
    const double attack = attackOf(owner) - calc_k(owner.shared.tables, defence);
    // Defence 85000 halves the attack. Below 0 it raises it, by less than half: -42500 gives 2 - 1
    // / 1.5, about 1.33.
    const double through = defence >= 0 ? attack / (1 + defence / DEFENCE_SCALE)
                                        : attack * (2 - 1 / (1 - defence / DEFENCE_SCALE));
    // The bonus is added last, so neither mitigation nor the skill's coefficient touches it.
    return std::max(through * (1 - mitigation) * skill.coefficient + bonus, 1.0);
}

std::optional<double> hit_func(const Skill& skill, const Unit& target) {
    switch (skill.damageKind()) {
        case DamageKind::PHYSICAL:
        case DamageKind::MAGICAL:
            return std::ceil(calc_hit(skill, target) + skill.flat);
        case DamageKind::FIXED:
            return skill.flat;
        case DamageKind::HEAL_BY_ATTACK:
            return -attackOf(skill.owner) * skill.coefficient - skill.flat;
        case DamageKind::HEAL_BY_LIFE:
            return -target.maxHP() * skill.coefficient - skill.flat;
        case DamageKind::NONE:
            break;
    }
    return {};
}

void hit(Skill& skill, const Target& target, Actions actions, const HitContext& context,
         bool inCombo) {
    Unit& unit = *target.data;
    if (!unit.snap) return;

    Blow blow{skill.owner, &skill, {.hit_type = HitType::NO_DAMAGE}, inCombo};
    // An immune unit gets a blow that only tells of the immunity; the return skips buffs, a
    // passive's cooldown and life steal.
    if (isImmune(unit, skill.damageKind())) {
        blow.hit.hit_type = int(skill.damageKind()) - 5;
        unit.attacked(blow, actions);
        return;
    }

    bool bringsBuffs = true;
    if (const std::optional<double> amount = hit_func(skill, unit)) {
        const Share share = shareOf(*amount, skill, context);
        // A miss brings no buffs. A skill without an amount never gets here and brings them
        // regardless of the roll.
        bringsBuffs = share.bringsBuffs && target.mingzhong;
        blow.hit = target.mingzhong ? landed(share.amount, skill, target, context)
                                    : act::Hit{.hit_type = HitType::MISS};
    }
    unit.attacked(blow, actions);

    if (bringsBuffs)
        for (const BuffMeta& buff : skill.buff_list)
            unit.buffs.do_buff(buff, skill.owner, &skill, actions, inCombo);
    if (skill.isPassive()) skill.startCooldown();
    // The value is read after attacked has had the blow. Heals and misses are not above 0 and
    // steal nothing.
    if (blow.hit.value > 0) stealLife(skill.owner, blow.hit.value, actions, inCombo);
}

void do_follow(Skill& skill, const Aim& aim, Actions actions) {
    // A Target made from the unit alone is hit and not critical, so no hit or critical roll is
    // drawn.
    for (Unit* unit : get_tag(skill, aim)) hit(skill, {unit}, actions);
}

void relive(Skill& skill, Unit& unit, Blow& cause, bool isTheOneHit, Actions actions) {
    // Sets the mark and asks for its old value in one step, so a second revival from the same blow
    // stops here, before its cooldown starts.
    if (std::exchange(cause.revived, true)) return;
    // hit_func gives healing as a negative number, hence the absolute value; a skill without an
    // amount revives with 0.
    unit.revive(std::abs(hit_func(skill, unit).value_or(0)));
    skill.startCooldown();
    if (isTheOneHit) {
        cause.hit.relive = unit.HP();
        return;
    }
    // A hit's mark tells of the unit that was hit, so anybody else gets a hit of its own.
    Blow gift{skill.owner, &skill, {.hit_type = HitType::PLAIN, .relive = unit.HP()}, cause.combo};
    unit.attacked(gift, actions);
}

}  // namespace game::combat
