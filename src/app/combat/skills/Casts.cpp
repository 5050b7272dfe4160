/*
 * Begins attacks and skills and steers those cast by hand. Both ways in, attack for a unit's own
 * or the story's choice and qte_attack for a leader's, find the targets, draw luck for each, start
 * the cooldown and put a fresh Attack into the owner, which the later steps change in place. A
 * manual skill goes off through performManual, at once or after its song, and qte_continue then
 * ends it or takes in its taps. A channel swaps in its follow skill there, and sub_attack starts
 * each repeat of that.
 */
#include "app/combat/skills/Casts.h"

#include "app/combat/simulation/FightState.h"
#include "app/combat/units/Unit.h"

namespace game::combat {

namespace {

using Roll = Target (*)(const Skill&, Unit&);

std::vector<Target> rollTargets(const Skill& skill, std::optional<Point> point, Roll roll) {
    const std::vector<Unit*> units = get_tag(skill, {point});
    std::vector<Target> targets;
    targets.reserve(units.size());
    for (Unit* unit : units) targets.push_back(roll(skill, *unit));
    return targets;
}

std::optional<Point> pointFor(const Skill& skill, std::optional<Point> chosen) {
    return chosen || !needsPoint(skill) ? chosen : ownAim(skill);
}

// Replaces whatever attack the owner was in. The reference points into the owner's optional, so it
// holds only until that is set or reset again.
Attack& begin(Skill& skill, std::vector<Target> targets, std::optional<Point> point) {
    skill.startCooldown();
    return skill.owner.attack.emplace(Attack{.skill = &skill,
                                             .tag = std::move(targets),
                                             .att_cd = skill.per_data.att_cd,
                                             .hit_num = skill.per_data.hit_num(),
                                             .point = point});
}

/// A quick unit plays its normal attack faster; a slow one waits after it.
void fitToPeriod(Attack& cast, double period) {
    // The last time is the end of the motion, here called length. Times {0.4, 1.0} with a period
    // of 0.5 shrink to {0.2, 0.5}; with a period of 2 they become {0.4, 2.0} and ext_cd is 1.0, so
    // the hit keeps its moment and only the end moves.
    const double length = cast.att_cd.back();
    if (period < length) {
        for (double& time : cast.att_cd) time *= period / length;
        return;
    }
    cast.att_cd.back() = period;
    cast.ext_cd = length;
}

void do_skill(const Attack& cast, Actions actions, bool namesTargets) {
    const Skill& skill = *cast.skill;
    act::Skill action{skill.id(), cast.skill_idx, skill.action, {}, cast.point};
    if (namesTargets)
        for (const Target& target : cast.tag) action.tags.push_back(target.data->g_guid());
    skill.owner.showSkill(action);
    actions.add(skill.owner.g_guid(), action);
}

/// For all but what heroes cast by themselves: leaps find their targets later.
void performAimed(Attack& cast, Actions actions) {
    const Skill& skill = *cast.skill;
    if (skill.is(SkillExt::DASH)) cast.att_cd_2 = skill.per_data.att_cd_2;
    do_skill(cast, actions, !skill.is(SkillExt::DASH) && !skill.is(SkillExt::BLINK));
}

void beginRepeats(Attack& cast) {
    const Skill& skill = *cast.skill;
    if (skill.follow_skill.empty()) throw skill.error("has no follow skill");
    // Read from the channel itself, so this must come before cast.skill turns to the follow skill.
    // The empty times stand in until sub_attack loads the follow skill's own.
    cast.finish_time = skill.per_data.finish_time + skill.owner.total_time;
    cast.att_cd = {0, 0};
    cast.dt = 0;
    cast.skill = skill.follow_skill.front().get();
}

}  // namespace

void attack(Skill& skill, Actions actions) {
    const std::optional<Point> storys = storysAim(skill);
    const std::optional<Point> point = pointFor(skill, storys);
    std::vector<Target> targets = rollTargets(skill, point, rollTarget);
    if (targets.empty()) return;
    // Asked only once there are targets: a skill that reaches nobody returns quietly even while it
    // cools down.
    if (skill.in_cd()) throw skill.error("cd is not 0");

    Attack& cast = begin(skill, std::move(targets), point);
    cast.manual = storys.has_value();
    if (skill.normal) fitToPeriod(cast, skill.owner.get_attrib(Attrib::ATTSPEED));
    if (skill.auto_ext_info)
        performAimed(cast, actions);
    else
        do_skill(cast, actions, false);
}

void qte_attack(Skill& skill, const ManualRequest& request, Actions actions) {
    // performManual dereferences cd1 without asking, so a skill that lacks it is stopped here,
    // before its cooldown or the owner's attack has changed.
    if (!skill.per_data.cd1) throw skill.error("Action_Ani error");
    const std::optional<Point> point = pointFor(skill, request.point);
    Attack& cast = begin(skill, rollTargets(skill, point, rollSureTarget), point);
    cast.manual = true;
    cast.skill_idx = request.skill_idx;
    cast.sing_end = skill.conf.Skill_Sing / 10;
    if (cast.sing_end <= 0) return performManual(cast, actions);

    skill.owner.view().doSing(cast.sing_end);
    actions.add(skill.owner.g_guid(), act::Sing{cast.sing_end});
}

void performManual(Attack& cast, Actions actions) {
    Unit& leader = cast.skill->owner;
    const double hold = *cast.skill->per_data.cd1;
    performAimed(cast, actions);
    leader.shared.manualSkills.hold(leader, hold);
    if (hold <= 0) leader.master_skill_end(actions);
}

void qte_continue(Unit& leader, const ManualRequest& request, Actions actions) {
    const bool isTap = request.kind == ManualRequest::TAP;
    if (!leader.attack || !leader.attack->manual) {
        // A tap that comes too late is lost, but the screen must still learn of the skill's end.
        if (!isTap && leader.shared.manualSkills.isUnended(leader))
            leader.master_skill_end(actions);
        return;
    }
    Attack& cast = *leader.attack;
    if (cast.skill->is(SkillExt::CHARGE) && isTap) {
        // Taps count only until the first hit is due; later ones are dropped, and no tap ends a
        // charge.
        if (cast.dt < cast.att_cd.front()) ++cast.taps;
        return;
    }
    if (cast.skill->is(SkillExt::CHANNEL)) beginRepeats(cast);
    leader.master_skill_end(actions);
}

bool sub_attack(Attack& channel) {
    const Skill& skill = *channel.skill;
    // Luck is drawn anew for each repeat, around the point chosen at the start. When nobody is
    // found the attack stays as it was, and the caller learns it from the false.
    std::vector<Target> targets = rollTargets(skill, channel.point, rollChannelTarget);
    if (targets.empty()) return false;
    channel.dt = 0;
    channel.att_cd = skill.per_data.att_cd;
    channel.tag = std::move(targets);
    skill.owner.showSkill({.skill_id = skill.id(), .action = skill.action});
    return true;
}

}  // namespace game::combat
