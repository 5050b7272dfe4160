/*
 * Turns a monster's row into an attribute list, adjusts it for the stage and rates its power.
 * Attack range and the way of attacking come from the body's character row, the other numbers from
 * the monster's own. Power is calculated last, so that it reflects the stage's adjustments. The
 * result keeps a pointer to the monster's row, so the tables must outlive it.
 */
#include "app/combat/attributes/MonsterAttrib.h"

#include <algorithm>

#include "app/combat/Rows.h"
#include "app/combat/attributes/Assembly.h"
#include "app/combat/attributes/Power.h"
#include "app/config/battle/Monster.h"
#include "app/config/heroes/Character.h"

namespace game::combat {

namespace {

/// What one place of `Att_Aid` does. The place after these is the stage's power target.
struct Aid {
    int id;
    enum { PERCENT, REPLACES } way;
};
// An entry's index is its place in `Att_Aid`, so the order here must not change.
constexpr Aid AIDS[] = {
    {Attrib::MAXHP, Aid::PERCENT},           {Attrib::PHYATT, Aid::PERCENT},
    {Attrib::MAGATT, Aid::PERCENT},          {Attrib::PHYMIT, Aid::REPLACES},
    {Attrib::MAGMIT, Aid::REPLACES},         {Attrib::ATTSPEED, Aid::PERCENT},
    {Attrib::MONSTER_SP_GAIN, Aid::PERCENT}, {Attrib::MONSTER_STAR, Aid::REPLACES},
};

AttrList ownAttributes(const MonsterRow& row, const CharacterRow& body) {
    AttrList list{
        {Attrib::MAXHP, row.HP},
        {Attrib::PHYATT, row.Physics_At},
        {Attrib::MAGATT, row.Magic_At},
        {Attrib::PHYDEF, row.Physics_Def},
        {Attrib::MAGDEF, row.Magic_Def},
        {Attrib::PHYMIT, row.Physics_Reduction},
        {Attrib::MAGMIT, row.Magic_Reduction},
        {Attrib::BLOCK, row.Physics_Through},
        {Attrib::MAGPEN, row.Magic_Through},
        {Attrib::HIT, row.Hit},
        {Attrib::DODGE, row.Dodge},
        {Attrib::PHYCRI, row.Crit},
        {Attrib::MAGCRI, row.Crit},
        {Attrib::CRIFORCE, row.Crit_Power},
        {Attrib::ATTSPEED, row.Att_SP},
        {Attrib::MOVESPEED, row.Move_SP},
        {Attrib::ATTRANGE, body.Att_Dis},
        {Attrib::NATURAL, double(row.Qualifications)},
        {Attrib::MONSTER_SP_GAIN, row.SP_POWER / 100},
    };
    addResistances(list, row.K_Base);
    // The list above holds both kinds of attack, with `Crit` under each; one set is zeroed here. A
    // magical body keeps MAGATT, MAGPEN and MAGCRI.
    keepOwnAttack(list, body.Att_Type);
    return list;
}

void applyAid(AttrList& list, std::span<const double> aid) {
    for (size_t i = 0; i < std::min(aid.size(), std::size(AIDS)); ++i) {
        const auto [id, way] = AIDS[i];
        // An aid of 150 turns 2000 MAXHP into 3000. Zero or less means no change, so an aid can't
        // bring an attribute down to zero. An attack that was zeroed before stays zero under any
        // percentage.
        if (aid[i] > 0) list.set_attrib(id, way == Aid::PERCENT ? list[id] * aid[i] / 100 : aid[i]);
    }
}

}  // namespace

MonsterAttrib get_monster_attrib(const Tables& tables, int64_t monster,
                                 std::span<const double> aid) {
    const auto& row = rowOf<MonsterRow>(tables, monster, "monster");
    AttrList list = ownAttributes(row, rowOf<CharacterRow>(tables, row.C_ID));
    applyAid(list, aid);
    return {list, &row, calc_power_by_atrib_list(tables, list).power};
}

}  // namespace game::combat
