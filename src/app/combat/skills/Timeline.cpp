/*
 * Moves a running attack along its own clock. `update_attack` adds the step; a song has to run out
 * first, then each step waits for the next hit or lands it, and once the hits are over the end
 * time decides whether the unit is busy, may walk, repeats or is free. The last hit also sets off
 * the follow skills.
 */
#include "app/combat/skills/Timeline.h"

#include "app/combat/simulation/FightState.h"
#include "app/combat/units/Unit.h"

namespace game::combat {

namespace {

constexpr double SP_FOR_ATTACK = 91;
/// How far behind its target's body a leap lands.
constexpr double LEAP_GAP = 100;

struct ChargeStep {
    int upToTaps;
    double multiplier;
};
// Must rise by taps, as the first step that fits wins: 4 taps give 1.1, 5 give 1.2 and 13 give
// 1.5.
constexpr ChargeStep CHARGE_STEPS[] = {{4, 1.1}, {8, 1.2}, {12, 1.3}, {999, 1.5}};

double chargeMultiplier(const Unit& unit, const Attack& cast) {
    const int taps = unit.shared.fight.type() == Mode::SYNCED ? 100 : cast.taps;
    for (const ChargeStep& step : CHARGE_STEPS)
        if (taps <= step.upToTaps) return step.multiplier;
    return CHARGE_STEPS[0].multiplier;
}

void leap(Unit& unit, const Attack& cast, Actions actions) {
    const std::vector<Unit*> targets = get_tag(*cast.skill, {cast.point});
    if (targets.empty()) return;
    Unit& target = *targets.front();
    unit.targeting.standAt(target);
    // Without a direction the unit lands on the target's own x. With a sign of 1, a target at 500
    // and a half width of 40 put it at 640.
    const int forwards = unit.dir() ? signOf(*unit.dir()) : 0;
    const double x = target.position().x + forwards * (target.halfWidth() + LEAP_GAP);
    unit.place({x, unit.position().y});

    const act::Flash flash{unit.dir(), x, unit.position().y};
    actions.add(unit.g_guid(), flash);
    unit.view().doFlash(flash);
}

void hitTargets(Unit& unit, const Attack& cast, Actions actions) {
    HitContext context;
    if (cast.manual)
        context = ManualHit{cast.skill->is(SkillExt::CHARGE) ? chargeMultiplier(unit, cast) : 1};
    for (const Target& target : cast.tag) hit(*cast.skill, target, actions, context);
}

void strike(Unit& unit, Attack& cast, Actions actions) {
    Skill& skill = *cast.skill;
    ++cast.hit_idx;
    if (skill.isProjectile())
        for (const Target& target : cast.tag)
            unit.shared.projectiles.launch(skill, target, actions);
    else if (skill.is(SkillExt::BLINK))
        leap(unit, cast, actions);
    else if (skill.is(SkillExt::ZONE))
        unit.shared.zones.create(skill, cast.point ? *cast.point : ownAim(skill), actions);
    else
        hitTargets(unit, cast, actions);

    // Follow skills and the SP come once, with the last hit, and not for each hit.
    if (cast.hit_idx != cast.hit_num) return;
    for (const auto& follow : skill.follow_skill) do_follow(*follow, {cast.point}, actions);
    unit.gainSP(SP_FOR_ATTACK, actions);
}

void sing(Attack& cast, Actions actions) {
    if (cast.dt <= cast.sing_end) return;
    // Hits are timed from the end of the song, so the clock restarts. A `sing_end` of 0 also tells
    // `update_attack` that the song is over.
    cast.dt = cast.sing_end = 0;
    performManual(cast, actions);
}

void windUp(Unit& unit, Attack& cast, Actions actions) {
    if (!cast.att_cd_2 || cast.dt < *cast.att_cd_2) return;
    // Emptied so that the leap happens once.
    cast.att_cd_2.reset();
    leap(unit, cast, actions);
}

AttackState afterLastHit(Unit& unit, Attack& cast) {
    if (cast.dt < cast.att_cd.back()) {
        // Those who chase the running cat would otherwise follow it between their attacks.
        const bool mayWalk =
            cast.ext_cd && *cast.ext_cd < cast.dt && unit.shared.fight.type() != Mode::CAT_RUN;
        return mayWalk ? AttackState::WAITING : AttackState::BUSY;
    }
    // The finish is compared with the unit's total time, as the cast's own clock covers a single
    // round.
    const bool repeats = cast.finish_time && unit.total_time < *cast.finish_time;
    return repeats && sub_attack(cast) ? AttackState::BUSY : AttackState::FREE;
}

}  // namespace

AttackState update_attack(Unit& unit, double dt, Actions actions) {
    if (!unit.attack) return AttackState::FREE;
    Attack& cast = *unit.attack;
    const double before = cast.dt;
    cast.dt += dt;
    if (cast.sing_end > 0) {
        sing(cast, actions);
        return AttackState::BUSY;
    }

    // Looks for the first hit that was still ahead when the step began; the last entry is the end
    // and no hit. With a hit at 0.67, a step from 0.6 to 0.7 strikes, and the next step passes
    // over it.
    for (size_t point = 0; point + 1 < cast.att_cd.size(); ++point) {
        const double time = cast.att_cd[point];
        if (time <= before) continue;
        if (cast.dt < time)
            windUp(unit, cast, actions);
        else
            strike(unit, cast, actions);
        return AttackState::BUSY;
    }
    return afterLastHit(unit, cast);
}

}  // namespace game::combat
