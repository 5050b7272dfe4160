/*
 * Reports every kind of skill, buff and effect that the rules list but no character or monster can
 * use. A Repertoire first walks from the fighters' rows through their skills, follow-up skills and
 * buffs, and gathers the kinds it meets as plain numbers in sets. The functions after it list the
 * kinds that ought to turn up. The check group at the end compares each set with its list and
 * files one fault for each kind that is missing.
 */
#include "app/config/battle/Buff.h"
#include "app/config/battle/Monster.h"
#include "app/config/battle/Skill.h"
#include "app/config/heroes/Attribute.h"
#include "app/config/heroes/Character.h"
#include "tools/tables/Check.h"

using namespace game;

namespace {

using Kinds = std::set<int>;

/// What the fighters of the world can do, all together: a fight looks varied, and every rule of
/// battle is put to use, when nothing is missing here.
class Repertoire {
public:
    // The sets are complete once the constructor returns. A skill counts only if some fighter can
    // reach it, so a row in the skill table that nobody owns doesn't hide a gap.
    explicit Repertoire(Check& check) : check_(check) {
        for (const CharacterRow& row : check.rows<CharacterRow>()) learnAll(row);
        for (const MonsterRow& row : check.rows<MonsterRow>()) learnAll(row);
    }

    Kinds types, ranges, scripts, behaviours, triggers, damages, links, buffs, effects;

private:
    // One template serves characters and monsters, because both rows name their skill columns
    // alike. A column renamed in one of them no longer compiles here.
    template <class Fighter>
    void learnAll(const Fighter& row) {
        learn(row.Nor_Skill.id);
        learn(row.Combo_Skill.id);
        for (const auto* skills : {&row.Skill_List, &row.Passive_Skill_1, &row.Passive_Skill_2,
                                   &row.Passive_Skill_3, &row.Passive_Skill_4})
            for (const SkillEntry& skill : *skills) learn(skill.id);
    }

    void learn(int64_t id) {
        const SkillRow* skill = check_.rows<SkillRow>().find(id);
        // The id is remembered before its follow-up skills are visited, so skills that follow each
        // other in a circle end the recursion. Ids without a row are passed over in silence.
        if (!skill || !skills_.insert(id).second) return;
        // The same column means a trigger for passive skills and a behaviour for all others. Two
        // sets keep them apart, or a trigger could stand in for a behaviour of the same number.
        const bool passive = skill->Skill_Type == SkillType::PASSIVE;
        (passive ? triggers : behaviours).insert(skill->Ext_Type.kind);
        types.insert(int(skill->Skill_Type));
        ranges.insert(skill->Skill_Range.kind);
        scripts.insert(int(skill->Script_Type));
        damages.insert(int(skill->Dam_Type.kind));
        for (const auto* entries : {&skill->Buff_ID, &skill->Buff_ID2, &skill->Addition_Buff})
            for (const BuffEntry& buff : *entries) learnBuff(buff.id);
        // The link is noted before the next skill is looked up, so it counts even if that skill is
        // already known.
        for (const FollowSkill& next : skill->Follow_Skill_ID) {
            links.insert(next.link);
            learn(next.id);
        }
    }

    void learnBuff(int64_t id) {
        const BuffRow* buff = check_.rows<BuffRow>().find(id);
        if (!buff) return;
        const int type = int(buff->Buff_Type);
        // Types from AGAINST_LIFE upwards are folded into that one, which is why buffTypes() lists
        // no higher one of them.
        buffs.insert(type < int(BuffType::AGAINST_LIFE) ? type : int(BuffType::AGAINST_LIFE));
        // A bundle's entries name other buffs, which are learned in its place; the kinds of the
        // entries themselves are not noted. Otherwise 1012 counts as 12, while 1000 stays as it
        // is.
        for (const BuffEffect& effect : buff->Value_Eff)
            if (buff->Buff_Type == BuffType::BUNDLE)
                learnBuff(effect.member);
            else  // a share of the character's own attribute is 1000 higher
                effects.insert(effect.kind > 1000 ? effect.kind - 1000 : effect.kind);
    }

    Check& check_;
    std::set<int64_t> skills_;
};

template <class... Kind>
Kinds kinds(Kind... kind) {
    return {int(kind)...};
}

// This list and those below are kept by hand: a new enumerator is not missed by the check until it
// is added here.
Kinds types() {
    using enum SkillType;
    return kinds(NORMAL, ACTIVE, COMBO, MANUAL, FOLLOW, PASSIVE);
}

Kinds ranges() {
    using enum SkillRange::Kind;
    return kinds(TARGET, AROUND_TARGET, LANE, SELF, ALL, WEAKEST, HEALTHIEST, CARRYING_BUFF,
                 FURTHEST, AHEAD, BEFORE_TARGET, RANDOM, AROUND_POINT, JOBS, REARMOST, GIVEN,
                 BOTH_SIDES, GIVEN_TOO);
}

Kinds scripts() {
    using enum SkillScript;
    return kinds(PROJECTILE, IMMEDIATE, DURATIVE, ROBBERY, UNSEEN, PROP, UNSEEN_TOO, SEEKING);
}

Kinds behaviours() {
    using enum SkillExt::Active;
    return kinds(PLAIN, CHANNEL, DASH, BLINK, ZONE, CHARGE);
}

Kinds triggers() {
    using enum SkillExt::Trigger;
    return kinds(ALWAYS, LIFE_FALLS, NORMAL_HITS, HITS_TAKEN, CRITICAL_HITS, CRITICAL_HITS_TAKEN,
                 COMBO_HITS, SECONDS, HEALS_TAKEN, HITS);
}

Kinds damages() {
    using enum DamageKind;
    return kinds(NONE, PHYSICAL, MAGICAL, FIXED, HEAL_BY_ATTACK, HEAL_BY_LIFE);
}

Kinds links() {
    using enum FollowSkill::Link;
    return kinds(AFTER, REPLACES, AFTER_KILL);
}

Kinds buffTypes() {
    using enum BuffType;
    Kinds all =
        kinds(TAUNT, EFFECTS, FREEZE, BLEEDING, POISON, SILENCE, PETRIFY, STUN, BLINDNESS,
              ATTRIBUTES, NO_PHYSICAL, NO_MAGICAL, NO_HARM, SP_CHANGE, DRAIN, DRAIN_2, DRAIN_3,
              FEAR, WEAKNESS, STRONG_ATTACKS, USES_BLEEDING, USES_POISON, USES_FEAR, USES_WEAKNESS,
              SLOW_TICKS, SLOWNESS, LIFE_STEAL, NO_SP_GAIN, SP_SHIELD, BUNDLE, AGAINST_LIFE);
    // Each job has a buff type of its own, found by adding the job's number to AGAINST_JOB.
    for (const Job job : {Job::WARRIOR, Job::MAGE, Job::THIEF, Job::MINISTER, Job::ARCHER})
        all.insert(int(AGAINST_JOB) + int(job));
    return all;
}

/// Effects of their own, and the attributes that players read about. The first seven are turned
/// into others before a fight begins.
Kinds effects(Check& check) {
    using enum BuffEffect::Kind;
    Kinds all = kinds(DAMAGE, DAMAGE_TOO, HEALING, SHIELD, PHYSICAL_SHIELD, MAGICAL_SHIELD,
                      DAMAGE_TAKEN, DAMAGE_BY_CASTERS_LIFE, Attrib::ATTRIB_SKILL_CD);
    // The table itself decides here: an attribute from MAXHP upwards that gains a description must
    // also be changed by some fighter's buff.
    for (const AttributeRow& row : check.rows<AttributeRow>())
        if (row.ID >= Attrib::MAXHP && row.Des) all.insert(int(row.ID));
    return all;
}

const CheckGroup battleChecks([](Check& check) {
    const Repertoire known(check);
    // Only gaps are reported; a kind that is used but not listed passes. No single row is to blame
    // for a gap, so the row and column of the fault stay empty.
    const auto all = [&](const char* what, const Kinds& used, const Kinds& rules) {
        for (const int kind : rules)
            if (!used.count(kind))
                check.fault(
                    "Skill", "", "",
                    "Skill: nobody has one with " + std::string(what) + " " + std::to_string(kind));
    };
    all("type", known.types, types());
    all("range", known.ranges, ranges());
    all("script", known.scripts, scripts());
    all("behaviour", known.behaviours, behaviours());
    all("trigger", known.triggers, triggers());
    all("damage", known.damages, damages());
    all("link", known.links, links());
    all("buff type", known.buffs, buffTypes());
    all("effect", known.effects, effects(check));
});

}  // namespace
