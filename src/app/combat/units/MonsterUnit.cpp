#include "app/combat/units/MonsterUnit.h"

#include "app/combat/Rows.h"
#include "app/combat/attributes/Power.h"
#include "app/combat/simulation/FightState.h"
#include "app/config/battle/Monster.h"
#include "app/config/heroes/Character.h"

namespace game::combat {

namespace {

/// The root is found a hair too small at times, which must not cost a whole point.
double scaled(double value, double scale) { return std::floor(value * scale * (1 + 1e-12)); }

}  // namespace

MonsterUnit::MonsterUnit(FightState& shared, int guid, const MonsterAttrib& monster, UnitType type)
    : Unit(shared, guid, monster.conf->ID, type, monster.attrib_list) {
    const MonsterRow& conf = *monster.conf;
    const auto& body = rowOf<CharacterRow>(shared.tables, conf.C_ID);
    setBody(body.Bounding_Box[0], conf.Zoom, game::isLaneBound(conf.Att_Type));
    const int star = int(get_attrib(Attrib::MONSTER_STAR));
    traits = {.job = conf.Job_Type,
              .star = star > 0 ? star : conf.Star_Level,
              .isIdle = conf.AI_Type == AiType::IDLE,
              .losesFlatDamage = conf.Regular_Dam == 1};
    sp_ = {.cur = conf.INITIAL_SP, .max = conf.LIMIT_SP, .recover = conf.RECOVER_SP};

    skill_list.normal = learn(conf.Nor_Skill);
    if (skill_list.normal) skill_list.normal->normal = true;
    for (const auto* column : {&conf.Skill_List, &conf.Passive_Skill_1, &conf.Passive_Skill_2,
                               &conf.Passive_Skill_3, &conf.Passive_Skill_4})
        for (const SkillEntry& entry : *column) {
            Skill* skill = learn(entry);
            if (!skill) continue;
            skill->auto_ext_info = !skill->isPassive();
            if (skill->isPassive())
                passives.add(*skill);
            else
                skill_list.list.push_back(skill);
        }
    skill_list.combo = learn(conf.Combo_Skill);
    if (skill_list.combo) skill_list.combo->markCombo();
}

/// Null where the row names no skill, or one that takes more stars.
Skill* MonsterUnit::learn(const SkillEntry& entry) {
    if (entry.id == 0 || rowOf<SkillRow>(shared.tables, entry.id, "skill").Skill_Star > traits.star)
        return nullptr;
    return &keep(Skill::learn(*this, entry, entry.level));
}

/// Power is the root of attack × (life + defence) × factor, so the scale x of attack and life is
/// the positive root of a x² + b x + c. Who has no power keeps what it has.
double MonsterUnit::scaleFor(double ratio) const {
    const AttrList& list = attrib_list();
    const auto [power, factor, defence] = calc_power_by_atrib_list(shared.tables, list);
    const double attack = list[Attrib::PHYATT] + list[Attrib::MAGATT];
    const double a = attack * list[Attrib::MAXHP], b = attack * defence;
    if (power <= 0 || a <= 0) return 1;
    const double c = -(power * ratio) * (power * ratio) / factor;
    return std::sqrt(b * b / (4 * a * a) - c / a) - b / (2 * a);
}

double MonsterUnit::fix_attrib_hp(double ratio) const {
    return std::max(scaled(attrib_list()[Attrib::MAXHP], scaleFor(ratio)), 1.0);
}

void MonsterUnit::fix_attrib(double ratio) {
    const double scale = scaleFor(ratio), life = fix_attrib_hp(ratio), lost = maxHP() - hp_;
    for (const int attack : {Attrib::PHYATT, Attrib::MAGATT})
        set_attrib(attack, scaled(attrib_list()[attack], scale));
    set_attrib(Attrib::MAXHP, life);
    if (hp_ > 0) hp_ = std::max(life - lost, 1.0);
}

}  // namespace game::combat
