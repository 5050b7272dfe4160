/*
 * Puts a hero's attributes together from its sources and rates them. `sumOfSources` adds up the
 * pools, and that sum is kept for show before the ratings in it are turned into points. Power is
 * taken from the converted list, and the defences are capped last. Each of these steps changes
 * what the next one reads, so their order matters.
 */
#include "app/combat/attributes/RoleAttrib.h"

#include <algorithm>
#include <cmath>

#include "app/combat/Rows.h"
#include "app/combat/attributes/Assembly.h"
#include "app/combat/attributes/Power.h"
#include "app/combat/attributes/Sources.h"
#include "app/config/battle/CombatRules.h"
#include "app/config/heroes/JobRules.h"

namespace game::combat {

namespace {

constexpr int WHOLE_NUMBERS[] = {Attrib::MAXHP, Attrib::PHYATT, Attrib::MAGATT, Attrib::PHYDEF,
                                 Attrib::MAGDEF};
constexpr int RATINGS[] = {Attrib::HIT,      Attrib::DODGE,       Attrib::PHYCRI,
                           Attrib::MAGCRI,   Attrib::PHY_ANTICRI, Attrib::MAG_ANTICRI,
                           Attrib::CRIFORCE, Attrib::PHYMIT,      Attrib::MAGMIT};

AttrList awakeningPool(const Subject& who) {
    AttrList pool;
    pool.add(awakened(who.tables, who.conf.Job_Type, who.conf.Qualifications,
                      who.role.awakedata.list()));
    return pool;
}

/// The order counts: passive skills take their shares of what stands before them.
AttrList sumOfSources(const Subject& who, RoleAttrib& result) {
    // Taken first and kept apart, because artifacts, bonds and passive skills are handed the base
    // alone besides the sum.
    const AttrList base = basePool(who);
    // Has to run before the passive skills are added: it may change `result.cur_skill_list`, which
    // they are read from, and it supplies the lent skills.
    const Outfit outfit = dress(who, result);

    AttrList sum = artifactPool(who, base, result);
    addHeirlooms(sum, who);
    sum += base;
    sum += outfit.equipment;
    sum += outfit.blessing;
    addStarTalents(sum, who, outfit);
    sum += talentPool(who);
    sum += outfit.mastery;
    sum += outfit.cards;
    sum += bondPool(who, base);
    sum += awakeningPool(who);
    addPassiveSkills(sum, who, base, result.cur_skill_list, outfit.lentSkills);
    // Guild, marriage and rebirth come after the passive skills, whose shares therefore leave them
    // out.
    sum += guildPool(who);
    sum += marriagePool(who);
    sum.add(rebirthGain(who));

    keepOwnAttack(sum, who.conf.Att_Type);
    // Rounded down once, on the finished sum, so that fractions from several pools can still add
    // up to a whole point.
    for (const int id : WHOLE_NUMBERS) sum.set_attrib(id, std::floor(sum[id]));
    return sum;
}

// An id may stand in only one of the two lists, and this may run only once on a list, or a rating
// would be converted twice.
void turnRatingsIntoPoints(const Tables& tables, AttrList& list) {
    for (const int id : RATINGS) list.set_attrib(id, calc_nature(tables, list[id]));
    for (const int id : BORN_RESISTANCES) list.set_attrib(id, calc_nature(tables, list[id]));
}

// Above the cap only a quarter counts: a defence of 190000 becomes 150000 + 40000 × 0.25 = 160000.
void capDefences(AttrList& list) {
    constexpr double CAP = 150000, SHARE_ABOVE = 0.25;
    for (const int id : {Attrib::PHYDEF, Attrib::MAGDEF})
        if (list[id] >= CAP) list.set_attrib(id, CAP + std::floor((list[id] - CAP) * SHARE_ABOVE));
}

}  // namespace

RoleAttrib calc_role_attrib(const Tables& tables, const CharacterRecord& role,
                            const Account& account) {
    constexpr double MOST_POWER = 1e18;  // bonuses come from the network, and must not overflow
    const Subject who{tables, role, rowOf<CharacterRow>(tables, role.id), account};
    // `conf` points at the character's row and does not copy it. The skills start as the record's
    // own, for `dress` to change.
    RoleAttrib result{.conf = &who.conf, .cur_skill_list = role.skill_list};

    AttrList& list = result.attrib_list;
    list = result.attrib_list_show = sumOfSources(who, result);
    turnRatingsIntoPoints(tables, list);
    // The limit is applied before the cast, since a double too large for int64_t has no defined
    // conversion. The cast drops the fraction.
    result.power = int64_t(std::min(calc_power_by_atrib_list(tables, list).power, MOST_POWER));
    capDefences(list);  // after the power, which counts them in full
    return result;
}

}  // namespace game::combat
