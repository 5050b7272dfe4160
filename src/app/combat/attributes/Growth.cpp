/*
 * Works out the attributes that a hero has from his own growth: quality, levels, stars, talents,
 * rebirth and passive skills. `basePool` and `talentPool` build separate pools, and `calc_derived`
 * turns the primary attributes in each into attack, criticals and life. `addPassiveSkills` instead
 * changes a running sum, and needs the base beside it because some buffs take their share of that.
 * Rows that are required but absent end in a CombatError.
 */
#include <algorithm>
#include <numeric>

#include "app/combat/Rows.h"
#include "app/combat/attributes/Assembly.h"
#include "app/combat/attributes/Sources.h"
#include "app/config/Const.h"
#include "app/config/battle/Buff.h"
#include "app/config/battle/Skill.h"
#include "app/config/heroes/growth/Quality.h"
#include "app/config/heroes/growth/StarRules.h"
#include "app/config/heroes/growth/Talent.h"

namespace game::combat {

namespace {

/// The order of the five numbers in the tables of growth.
constexpr std::array<int, 5> FIVE = {Attrib::MAXHP, Attrib::PHYATT, Attrib::MAGATT, Attrib::PHYDEF,
                                     Attrib::MAGDEF};
// The columns of level growth hold their numbers times this.
constexpr double SCALE = 10000;

// Each step holds its own gain, not a running total, so the steps are added up: `evolve` 1 gives
// nothing, and `evolve` 3 gives steps 0 and 1.
void addQuality(AttrList& pool, const Subject& who) {
    if (who.role.evolve <= 1) return;
    const size_t steps = size_t(who.role.evolve - 1);
    const int64_t id = who.conf.QUALITY_ID;
    const auto* row = who.tables.find<QualityRow>(id);
    if (!row) throw CombatError("all_config.Quality not found, qid:" + std::to_string(id));
    // Keeps the loop below from reading past the last step.
    if (steps > row->Nature_Quality.size())
        throw CombatError("Quality " + std::to_string(id) + " has no step " +
                          std::to_string(steps));
    for (size_t i = 0; i < FIVE.size(); ++i) {
        double gain = 0;
        for (size_t step = 0; step < steps; ++step) gain += row->Nature_Quality[step][i];
        if (gain > 0) pool.add_attrib(FIVE[i], gain);
    }
}

void addLevels(AttrList& pool, const Subject& who) {
    const CharacterRow& conf = who.conf;
    const double stars = starFactor(conf, who.role.star);
    // The additional growth comes at each third level, by whole division: level 10 has 9 ordinary
    // gains and 3 additional ones, level 1 has neither.
    const int gained = who.level() - 1, thirds = who.level() / 3;
    // Stars multiply the growth but not the base. At level 10 with base 50000, growth 2000,
    // additional growth 4000 and a star factor of 1.5, grown is 30000 and the attribute (50000 +
    // 45000) / 10000 = 9.5. The columns follow the order of the attribute ids from STR on.
    for (size_t i = 0; i < conf.Nature_Base.size(); ++i) {
        const double grown = gained * conf.Nature_Grow[i] + thirds * conf.Additional_Grow[i];
        pool.add_attrib(Attrib::STR + int(i), (conf.Nature_Base[i] + grown * stars) / SCALE);
    }
    // Has to wait until the primary attributes are in the pool, and may run only once, since it
    // adds to what is there.
    calc_derived(pool, conf.Job_Type);
    for (size_t i = 0; i < FIVE.size(); ++i)
        pool.add_attrib(FIVE[i], conf.Second_AD_Base[i] / SCALE +
                                     gained * conf.Second_AD_Grow[i] * stars / SCALE);
}

// Nothing here depends on level or star, and these columns are not divided by SCALE.
void addInborn(AttrList& pool, const CharacterRow& conf) {
    const AttrAmount inborn[] = {
        {Attrib::SP, conf.SP[0]},
        {Attrib::SP_RECOVER, conf.SP[1]},
        {Attrib::SP_INIT, conf.SP[2]},
        {Attrib::ATTRANGE, conf.Att_Dis},
        {Attrib::MOVESPEED, conf.Move_SP},
        {Attrib::ATTSPEED, conf.Att_SP},
        {Attrib::NATURAL, double(conf.Qualifications)},
    };
    pool.add(inborn);
    addResistances(pool, conf.K_Base);
}

/// Of the ordinary passive columns only the first skill counts, of those of rebirth all.
bool isOwnPassive(const CharacterRow& conf, int64_t skill) {
    for (const auto* column : {&conf.Passive_Skill_1, &conf.Passive_Skill_2, &conf.Passive_Skill_3,
                               &conf.Passive_Skill_4})
        if (!column->empty() && column->front().id == skill) return true;
    for (const auto* column : {&conf.Reincarnat_Skill_1, &conf.Reincarnat_Skill_2,
                               &conf.Reincarnat_Skill_3, &conf.Reincarnat_Skill_4})
        if (std::ranges::count(*column, skill, &SkillEntry::id) > 0) return true;
    return false;
}

/// Adds buffs to a sum. Shares are taken of the sum as it was before the first of them.
class PassiveBuffs {
public:
    PassiveBuffs(AttrList& sum, const Subject& who, const AttrList& base)
        : sum_(sum), who_(who), base_(base), before_(sum) {}

    void add(int64_t id, int level) {
        const auto* buff = who_.tables.find<BuffRow>(id);
        if (!buff)
            throw CombatError("buff_id " + std::to_string(id) + " in skill " +
                              std::to_string(who_.role.id) + " not find");
        if (buff->Buff_Type == BuffType::BUNDLE) return;  // names buffs in place of effects
        for (const BuffEffect& effect : buff->Value_Eff) add(*buff, effect, level);
    }

private:
    // Effects above this number take their share of the base instead of the running sum: kind 1005
    // raises attribute 5 by a share of `base_[5]`, kind 5 by a share of `before_[5]`.
    static constexpr int OF_BASE = 1000;

    void add(const BuffRow& buff, const BuffEffect& effect, int level) {
        const bool ofBase = effect.kind > OF_BASE;
        const int id = ofBase ? effect.kind - OF_BASE : effect.kind;
        // Checked before the lists are read with this id. The skill cooldown is the one id let
        // through by name.
        if (id > Attrib::ATTRIB_MAX && id != Attrib::ATTRIB_SKILL_CD)
            throw CombatError("buff_id " + std::to_string(buff.Buff_ID) + " Value_Eff.1.1 " +
                              std::to_string(id) + " > ATTRIB_MAX");
        // An effect may have both parts. Growth counts only where the first level's amount is
        // above zero. Shares are in thousandths: share 100 with growth 10 is 120 at level 3, which
        // adds 240 to a basis of 2000.
        const auto [flat, share] = effect.amount;
        const double basis = ofBase ? base_[id] : before_[id];
        if (flat > 0) sum_.add_attrib(id, flat + buff.Grow_Para.flat * (level - 1));
        if (share > 0)
            sum_.add_attrib(id, basis * (share + buff.Grow_Para.share * (level - 1)) / 1000);
    }

    AttrList& sum_;
    const Subject& who_;
    const AttrList& base_;
    // A copy, not a reference, because `sum_` changes with each buff: two shares of 100 on 1000
    // give 1200, not 1210.
    const AttrList before_;
};

}  // namespace

// Adds to the pool, so a second call on the same pool would count everything twice. The results
// never feed back into the sources, so pools can be derived one by one and summed later. A
// warrior's 100 STR gives 2000 PHYATT, and 10 VIT gives 4000 MAXHP; archers use DEX and thieves
// AGI in place of STR.
void calc_derived(AttrList& pool, Job job) {
    const int force = job == Job::ARCHER  ? Attrib::DEX
                      : job == Job::THIEF ? Attrib::AGI
                                          : Attrib::STR;
    pool.add_attrib(Attrib::PHYATT, 20 * pool[force]);
    pool.add_attrib(Attrib::MAGATT, 20 * pool[Attrib::INT]);
    pool.add_attrib(Attrib::PHYCRI, pool[Attrib::LUK]);
    pool.add_attrib(Attrib::MAGCRI, pool[Attrib::LUK]);
    pool.add_attrib(Attrib::MAXHP, 400 * pool[Attrib::VIT]);
}

AttrList basePool(const Subject& who) {
    AttrList pool;
    addQuality(pool, who);
    addLevels(pool, who);
    addInborn(pool, who.conf);
    return pool;
}

// Level 1 gives the bare value; a value of 20 with growth 5 gives 35 at level 4. Targets above
// ATTRIB_MAX are no attributes of the list and are passed over.
AttrList talentPool(const Subject& who) {
    AttrList pool;
    for (const Learned& talent : who.role.talent_list) {
        const auto& row = rowOf<TalentRow>(who.tables, talent.id);
        if (row.Base_Effect.target <= Attrib::ATTRIB_MAX)
            pool.add_attrib(int(row.Base_Effect.target),
                            row.Base_Effect.value + (talent.level - 1) * row.Grow_Effect);
    }
    calc_derived(pool, who.conf.Job_Type);
    return pool;
}

// Begins at level 101, and only for fighters. The result is a view into the tables' constants, so
// it must not outlive them; it is empty when no entry matches.
std::span<const AttrAmount> rebirthGain(const Subject& who) {
    constexpr int LAST_LEVEL_BEFORE = 100;
    if (who.conf.AI_Type != AiType::FIGHTER || who.level() <= LAST_LEVEL_BEFORE) return {};
    for (const RebirthNature& nature : who.tables.constants().REINCARNAT_NATURE)
        if (nature.qualifications == who.conf.Qualifications) return nature.gain;
    return {};
}

void addPassiveSkills(AttrList& sum, const Subject& who, const AttrList& base,
                      std::span<const Learned> skills, std::span<const int64_t> lent) {
    constexpr int LENT = 1000;
    // One object serves the whole list, so the shares of all skills refer to the same earlier sum
    // and the order of the skills doesn't matter.
    PassiveBuffs buffs(sum, who, base);
    for (const Learned& skill : skills) {
        // Skips active skills as well, before their rows are looked up. Lent skills are named
        // separately because the character's columns don't know them.
        if (!isOwnPassive(who.conf, skill.id) && std::ranges::count(lent, skill.id) == 0) continue;
        const auto& row = rowOf<SkillRow>(who.tables, skill.id);
        if (row.Ext_Type.kind != SkillExt::ALWAYS) continue;
        // Levels above 1000 carry an offset: 1003 counts as level 3.
        const int level = skill.level > LENT ? skill.level - LENT : skill.level;
        for (const auto* column : {&row.Buff_ID, &row.Buff_ID2})
            for (const BuffEntry& entry : *column) buffs.add(entry.id, level);
    }
}

}  // namespace game::combat
