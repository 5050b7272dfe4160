/*
 * Turns a table row into a usable skill: the constructor works out damage from the level and the
 * owner's stars, then hit times from the speed of the battle. `learn` does this for the skill and
 * for each follow skill its row opens, and hangs those on the parent as a later hit or as a
 * replacement. Waiting times are kept by the owner under the skill's id. The owner's traits must
 * be set before it learns, since damage, buffs and follow skills depend on them.
 */
#include "app/combat/skills/Skill.h"

#include "app/combat/Rows.h"
#include "app/combat/simulation/FightState.h"
#include "app/combat/units/Unit.h"

namespace game::combat {

namespace {

/// The volleys of this channel are squeezed so that four of them fit, or seven from five stars on.
constexpr int64_t VOLLEY_SKILL = 26010002;
/// Follow skills that go deeper than this go round in a circle.
constexpr int DEEPEST_CHAIN = 8;

double seconds(const Skill& skill, double hundredths) {
    return hundredths / skill.owner.shared.base_speed / 100;
}

void setDamage(Skill& skill, int level) {
    const SkillRow& row = skill.conf;
    if (row.Dam_Type.kind < DamageKind::NONE || row.Dam_Type.kind > DamageKind::HEAL_BY_LIFE)
        throw skill.error("dam_type error");

    const Amount growth = row.Dam_Grow.value_or(Amount{});
    double starBonus = 0;
    // The steps must rise by star, as the loop stops at the first one out of reach. The last one
    // reached replaces those before it, so bonuses don't add up.
    for (const StarBonus& step : row.Star_Dam_Grow) {
        if (step.star > skill.owner.traits.star) break;
        starBonus = step.bonus;
    }
    // A percent of 150, a growth share of 200 at level 11 and a star bonus of 500 give 1.5 + 0.2 +
    // 0.05 = 1.75. Level 1 has no growth yet.
    skill.coefficient =
        row.Dam_Type.percent / 100 + (level - 1) * growth.share / 10000 + starBonus / 10000;
    if (!skill.owner.traits.losesFlatDamage)
        skill.flat = row.Dam_Type.flat + growth.flat * (level - 1);
}

void setTimeline(Skill& skill) {
    Skill::Timeline& times = skill.per_data;
    const auto& [phases, special] = skill.conf.Action_Ani;
    const auto timeAt = [&](const std::vector<double>& list, size_t place) {
        if (place >= list.size()) throw skill.error("Action_Ani error");
        return seconds(skill, list[place]);
    };

    for (double sum = 0; const double phase : phases)
        times.att_cd.push_back(sum += seconds(skill, phase));
    if (phases.empty()) times.att_cd = {0.67, 1.67};
    if (!special.empty()) times.cd1 = timeAt(special, 0);

    if (skill.is(SkillExt::CHANNEL)) times.finish_time = timeAt(phases, 1);
    if (skill.is(SkillExt::ZONE)) times.end_time = timeAt(special, 1);
    // A blink and a dash time their first hit by the special list, so these lines must come after
    // the phases have filled `att_cd`.
    if (skill.is(SkillExt::BLINK)) times.att_cd[0] = timeAt(special, 1);
    if (skill.is(SkillExt::DASH)) {
        times.att_cd_2 = timeAt(special, 1);
        times.att_cd[0] = timeAt(special, 2);
    }
}

void fitVolleys(Skill& volley) {
    const double period = seconds(volley, 270.0 / (volley.owner.traits.star >= 5 ? 7 : 4));
    const double length = volley.per_data.att_cd.back();
    // Volleys are shortened but never stretched, and all moments shrink alike. Below five stars at
    // speed 1 the period is 0.675 s, so a volley of 1.35 s is halved.
    if (period < length)
        for (double& time : volley.per_data.att_cd) time *= period / length;
}

/// 0 for a follow skill that the owner's stars haven't opened.
int followLevel(const SkillRow& follow, int parentsLevel, int star) {
    if (follow.Talent_Lock.empty()) return 1;
    if (follow.Talent_Lock.front() == SkillRow::PARENTS_LEVEL) return parentsLevel;
    return starsReached(follow.Talent_Lock, star);
}

void attach(Skill& skill, std::unique_ptr<Skill> follow, int link) {
    if (follow->id() == VOLLEY_SKILL) fitVolleys(*follow);
    if (link == FollowSkill::AFTER || link == FollowSkill::AFTER_KILL) {
        follow->need_kill = link == FollowSkill::AFTER_KILL;
        skill.follow_skill.push_back(std::move(follow));
        return;
    }
    // The parent owns the child, so both raw pointers are set while `follow` still holds it,
    // before the move.
    follow->replace_skill = &skill;
    skill.replace_skill = follow.get();
    skill.replacement = std::move(follow);
}

std::unique_ptr<Skill> learnChain(Unit& owner, const SkillEntry& entry, int level, int depth) {
    auto skill = std::make_unique<Skill>(owner, entry, level);
    // The first skill has depth 0, so nine generations pass and a tenth throws, which ends a chain
    // of rows that leads back to itself.
    if (depth > DEEPEST_CHAIN) throw skill->error("can not create");
    for (const auto& [id, action, link] : skill->conf.Follow_Skill_ID) {
        const auto& row = rowOf<SkillRow>(owner.shared.tables, id, "skill");
        if (const int opened = followLevel(row, level, owner.traits.star))
            attach(*skill, learnChain(owner, {id, action, link}, opened, depth + 1), link);
    }
    // A cooldown of 10 with a wait of 3 starts at 7. Follow skills pass here too, each under its
    // own id.
    if (!skill->isPassive())
        owner.cooldowns().start(entry.id, skill->conf.Skill_Cost.cooldown,
                                skill->initialCooldown());
    return skill;
}

}  // namespace

Skill::Skill(Unit& owner, const SkillEntry& entry, int level)
    : owner(owner),
      conf(rowOf<SkillRow>(owner.shared.tables, entry.id, "skill")),
      action(motionNamed(entry.action)),
      percent(entry.percent),
      buff_list(buffsOf(owner.shared.tables, conf, level, owner.traits.star)) {
    setDamage(*this, level);
    setTimeline(*this);
}

std::unique_ptr<Skill> Skill::learn(Unit& owner, const SkillEntry& entry, int level) {
    return learnChain(owner, entry, level, 0);
}

double Skill::get_skill_cd() const {
    const double cooldown = conf.Skill_Cost.cooldown;
    if (cooldown <= 0) return cooldown;
    // The attribute counts in thousandths: 200 turns a cooldown of 10 into 8.
    return cooldown * (1 - owner.get_attrib(Attrib::ATTRIB_SKILL_CD) / 1000);
}

bool Skill::in_cd() const { return owner.cooldowns().find(id()); }

void Skill::startCooldown() const { owner.cooldowns().start(id(), get_skill_cd()); }

bool Skill::calc_percent() const { return owner.shared.dice.percent(percent); }

void Skill::markCombo() {
    combo = true;
    for (const auto& follow : follow_skill) follow->combo = true;
}

CombatError Skill::error(const char* what) const {
    return CombatError("skill " + std::to_string(id()) + " " + what);
}

}  // namespace game::combat
