/*
 * Lets passive skills answer what happens in a fight. `react` carries a blow to the unit that was
 * hurt, then to its friends, then to its enemies, and their callbacks turn it into counted events
 * and checks of life. `each` picks the entries that may answer, `status` holds an entry's count or
 * time, and `fire` or `rescue` applies the skill to its targets before its follow skills.
 */
#include "app/combat/units/Passives.h"

#include <cmath>
#include <utility>

#include "app/combat/units/Unit.h"

namespace game::combat {

namespace {

/// Whose life or combo a passive skill watches.
enum Whose { OWN = 1, FRIENDS = 2, ENEMIES = 3 };

constexpr double ONCE_A_ROUND = 999;

/// By the last two digits of the code, which a code below 0 counts down from 100: so the tick of a
/// buff is critical too.
bool countsAsCritical(int hitType) { return (hitType % 100 + 100) % 100 >= HitType::CRITICAL; }

// A period of 0 never comes round; with a period of 3, counts 3 and 6 do.
bool isMultiple(double count, double period) {
    return period != 0 && std::fmod(count, period) == 0;
}

}  // namespace

struct Passives::Damage {
    Unit& hurt;
    double oldHP;
    Blow& blow;
    Actions actions;

    // True for the blow that crosses the line and not for those after it: with a full life of 1000
    // and a line of 30, a fall from 350 to 280 counts, but one from 280 to 200 doesn't.
    bool fellPast(double percent) const {
        return oldHP / hurt.maxHP() * 100 > percent && hurt.HP_percent() <= percent;
    }
};

void Passives::add(Skill& skill) {
    const int kind = skill.conf.Ext_Type.kind;
    if (!skill.isPassive() || kind == SkillExt::ALWAYS) return;
    entries_.push_back({&skill});
    isTimed_ |= kind == SkillExt::SECONDS;
}

void Passives::refresh() {
    for (const Entry& entry : entries_)
        if (const auto* cooldown = owner_.cooldowns().find(entry.skill->id());
            cooldown && cooldown->total == ONCE_A_ROUND)
            owner_.cooldowns().end(entry.skill->id());
}

void Passives::react(Unit& hurt, double oldHP, Blow& blow, Actions actions) {
    const Damage damage{hurt, oldHP, blow, actions};
    hurt.passives.hit_cb(damage);
    for (Unit* unit : hurt.friends()) unit->passives.hit_cb1(damage);
    for (Unit* unit : hurt.enemies()) unit->passives.hit_cb2(damage);
}

void Passives::hit_cb(const Damage& damage) {
    const int type = damage.blow.hit.hit_type;
    Unit* hitter = &damage.blow.hitter;
    watchLife(OWN, damage);
    // A buff's tick is no hit taken, yet it can still count as a critical one below.
    if (type != HitType::TICK) count(SkillExt::HITS_TAKEN, damage.actions, hitter);
    if (countsAsCritical(type)) count(SkillExt::CRITICAL_HITS_TAKEN, damage.actions, hitter);
}

void Passives::hit_cb1(const Damage& damage) { watchLife(FRIENDS, damage); }

void Passives::hit_cb2(const Damage& damage) {
    const Blow& blow = damage.blow;
    watchLife(ENEMIES, damage);
    if (blow.combo) countCombo(FRIENDS, damage.actions);
    // What stands above is for each enemy of the hurt unit, the rest for the hitter alone. Its
    // combo hit thus reaches its own passives under both `FRIENDS` and `OWN`.
    if (&blow.hitter != &owner_) return;
    if (blow.skill && blow.skill->normal) count(SkillExt::NORMAL_HITS, damage.actions);
    count(SkillExt::HITS, damage.actions);
    if (countsAsCritical(blow.hit.hit_type)) count(SkillExt::CRITICAL_HITS, damage.actions);
    if (blow.combo) countCombo(OWN, damage.actions);
}

void Passives::add_hp_cb(Actions actions) { count(SkillExt::HEALS_TAKEN, actions); }

template <class Test>
void Passives::each(SkillExt::Trigger kind, Test test) {
    // The chance is drawn last, and not for a skill that is waiting. An event that meets a
    // cooldown or a failed draw isn't counted, as `test` is what moves `status`.
    for (Entry& entry : entries_)
        if (entry.flag().kind == kind && !entry.skill->in_cd() && entry.skill->calc_percent())
            test(entry);
}

void Passives::runTimers(double dt, Actions actions) {
    each(SkillExt::SECONDS, [&](Entry& entry) {
        const double period = entry.flag().first, before = entry.status;
        entry.status += dt;
        // Fires when the step crosses a multiple of the period: with 3, going from 2.8 to 3.3
        // lifts the quotient from 0 to 1. Crossing several at once fires once.
        if (period > 0 && std::floor(entry.status / period) > std::floor(before / period))
            fire(entry, actions);
    });
}

void Passives::count(SkillExt::Trigger kind, Actions actions, Unit* hitter) {
    each(kind, [&](Entry& entry) {
        if (isMultiple(++entry.status, entry.flag().first)) fire(entry, actions, hitter);
    });
}

void Passives::countCombo(int whose, Actions actions) {
    each(SkillExt::COMBO_HITS, [&](Entry& entry) {
        // `whose` is compared first, so combo hits of the other kind leave the count alone.
        if (entry.flag().first == whose && isMultiple(++entry.status, entry.flag().second))
            fire(entry, actions);
    });
}

void Passives::watchLife(int whose, const Damage& damage) {
    each(SkillExt::LIFE_FALLS, [&](Entry& entry) {
        const double threshold = entry.flag().second;
        // A dead owner may still answer a friend's fall, or its own fall to 0.
        const bool mayAct = owner_.HP() > 0 || whose == FRIENDS || (whose == OWN && threshold == 0);
        if (entry.flag().first == whose && mayAct && damage.fellPast(threshold))
            rescue(entry, damage);
    });
}

void Passives::fire(Entry& entry, Actions actions, Unit* hitter) {
    Skill& skill = *entry.skill;
    // Keeps a skill from starting again while its own hits and follow skills are still running.
    if (std::exchange(entry.firing, true)) return;
    for (Unit* target : get_tag(skill, {.unit = hitter})) hit(skill, {target}, actions);
    for (const auto& follow : skill.follow_skill) do_follow(*follow, {}, actions);
    entry.firing = false;
}

/// As `fire`, but a heal by life revives, and the follow skills are given the first target.
void Passives::rescue(Entry& entry, const Damage& damage) {
    Skill& skill = *entry.skill;
    if (std::exchange(entry.firing, true)) return;
    const std::vector<Unit*> targets = get_tag(skill);
    for (Unit* target : targets) {
        if (skill.damageKind() == DamageKind::HEAL_BY_LIFE)
            relive(skill, *target, damage.blow, target == &damage.hurt, damage.actions);
        else
            hit(skill, {target}, damage.actions);
    }
    Unit* first = targets.empty() ? nullptr : targets.front();
    // With nobody reached, the follow skills that need a unit are left out and the others still
    // run.
    for (const auto& follow : skill.follow_skill)
        if (first || !needsUnit(*follow)) do_follow(*follow, {.unit = first}, damage.actions);
    entry.firing = false;
}

}  // namespace game::combat
