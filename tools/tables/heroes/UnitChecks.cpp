/*
 * Checks the tables that describe fighters and what they fight with: characters, monsters, skills,
 * buffs, talents, bonds and a few rule curves. Each CheckGroup holds a function that walks its
 * rows and reports through check.at(row), where refers() looks ids up in other tables and holds()
 * states a condition with the message for its failure. Rules that more than one place needs, such
 * as the ban on skills aimed by hand, stand in helpers above the groups. The groups keep no state
 * of their own, so none relies on another having run.
 */
#include <algorithm>
#include <cmath>

#include "app/config/battle/Ai.h"
#include "app/config/battle/Buff.h"
#include "app/config/battle/Damage_Derate.h"
#include "app/config/battle/Monster.h"
#include "app/config/battle/Raise_Eff.h"
#include "app/config/battle/Skill.h"
#include "app/config/battle/SkillRules.h"
#include "app/config/battle/Time.h"
#include "app/config/goods/equip/Card.h"
#include "app/config/goods/equip/Equip.h"
#include "app/config/heroes/Attribute.h"
#include "app/config/heroes/Character.h"
#include "app/config/heroes/Intro_Avatar.h"
#include "app/config/heroes/JobRules.h"
#include "app/config/heroes/Joblevel_task.h"
#include "app/config/heroes/Pos.h"
#include "app/config/heroes/Relationship.h"
#include "app/config/heroes/growth/Nature.h"
#include "app/config/heroes/growth/Quality.h"
#include "app/config/heroes/growth/Skill_Upgrade.h"
#include "app/config/heroes/growth/Talent.h"
#include "app/config/heroes/growth/Talent_Project.h"
#include "app/config/heroes/growth/Wakeup.h"
#include "app/config/town/Handbook.h"
#include "tools/tables/Check.h"

using namespace game;

namespace {

constexpr int TOP_SKILL_LEVEL = 100;

// Characters and monsters both keep their passive skills in four columns of these names; joined,
// they can be checked in one call.
template <class Row>
std::vector<SkillEntry> passives(const Row& row) {
    std::vector<SkillEntry> all;
    for (const auto* slot :
         {&row.Passive_Skill_1, &row.Passive_Skill_2, &row.Passive_Skill_3, &row.Passive_Skill_4})
        all.insert(all.end(), slot->begin(), slot->end());
    return all;
}

/// Everybody but the leader fights without a player's hand.
void checkUnaided(Check& check, const Check::At& at, const std::vector<SkillEntry>& skills) {
    // An id without a skill is passed over, because both callers have already put the list through
    // refers(). A range around a point, a zone and a channel each count as needing a player.
    for (const SkillEntry& entry : skills)
        if (const SkillRow* skill = check.rows<SkillRow>().find(entry.id))
            at.holds(skill->Skill_Range.kind != SkillRange::AROUND_POINT &&
                         skill->Ext_Type.kind != SkillExt::ZONE &&
                         skill->Ext_Type.kind != SkillExt::CHANNEL,
                     "Skill_List", std::to_string(entry.id) + " needs a player's aim");
}

/// The weapon of a character's destiny lends a greater form of its own combo, which battles know by
/// its id.
void checkDestiny(Check& check, const CharacterRow& row) {
    const auto at = check.at(row);
    const EquipRow* weapon = check.rows<EquipRow>().find(row.Destiny);
    // The pointer is tested first, so a Destiny that is no equipment gets this message and not a
    // crash.
    at.holds(weapon && weapon->Destiny_C && !weapon->Destiny_Skill.empty(), "Destiny",
             "no weapon of destiny");
    // Repeats part of the test above because the first entry can only be read from a list that has
    // one. That entry must be a combo whose id is the character's own combo id plus GREATER_COMBO.
    if (weapon && !weapon->Destiny_Skill.empty())
        at.holds(weapon->Destiny_Skill[0].isCombo() &&
                     weapon->Destiny_Skill[0].id == row.Combo_Skill.id + GREATER_COMBO,
                 "Destiny", "doesn't lend the greater form of this character's combo");
}

const CheckGroup characterChecks([](Check& check) {
    for (const CharacterRow& row : check.rows<CharacterRow>()) {
        const auto at = check.at(row);
        // The same line that companionChecks draws: leaders by their AI_Type, pets by Show. A row
        // that is neither is only the look of a monster or townsman.
        const bool fights = row.AI_Type == AiType::LEADER || row.Show;
        at.refers<SkillRow>("Nor_Skill", row.Nor_Skill);
        at.refers<SkillRow>("Skill_List", row.Skill_List);
        at.refers<SkillRow>("Combo_Skill", row.Combo_Skill);
        at.refers<SkillRow>("Passive_Skill", passives(row));
        for (const auto* slot : {&row.Reincarnat_Skill_1, &row.Reincarnat_Skill_2,
                                 &row.Reincarnat_Skill_3, &row.Reincarnat_Skill_4})
            at.refers<SkillRow>("Reincarnat_Skill", *slot);
        at.refers<TalentRow>("Star_Talent", row.Star_Talent);
        at.refers<RelationshipRow>("Relationship_ID", row.Relationship_ID);
        at.refers<QualityRow>("QUALITY_ID", row.QUALITY_ID);
        at.refers<ItemRow>("Feed_Item", row.Feed_Item);
        // A Destiny of 0 means that the character has no such weapon, and nothing is asked of it.
        if (row.Destiny) checkDestiny(check, row);
        for (const auto& talents : row.Star_Talent)
            for (const int64_t id : talents)
                if (const TalentRow* talent = check.rows<TalentRow>().find(id))
                    at.holds(talent->Base_Effect.target == Attrib::ATTRIB_EQUIP_HP ||
                                 talent->Base_Effect.target == Attrib::ATTRIB_EQUIP_ATK ||
                                 talent->Base_Effect.target == Attrib::ATTRIB_EQUIP_DEF,
                             "Star_Talent", "a star's talent raises equipment only");
        // Everything above holds for mere bodies too; the demands below, for an attack, an
        // evolution and a talent tree, would be wrong for them.
        if (!fights) continue;
        at.holds(row.Nor_Skill.id != 0, "Nor_Skill", "a fighter without an attack");
        at.holds(row.QUALITY_ID != 0, "QUALITY_ID", "a fighter without evolution");
        at.holds(check.rows<Talent_ProjectRow>().find(row.ID), "ID", "no talent tree");
        // Pets and leaders face opposite rules: a pet's skills must work without aim, while a
        // leader's, checked below, must hold the battle while they are used.
        if (row.AI_Type != AiType::LEADER) {
            checkUnaided(check, at, row.Skill_List);
            continue;
        }
        // A leader's skill holds the battle when the first number of its special animation is
        // above 0. Emptiness is tested before that number is read, and unknown ids are left to
        // refers() above.
        for (const SkillEntry& skill : row.Skill_List)
            if (const SkillRow* manual = check.rows<SkillRow>().find(skill.id))
                at.holds(!manual->Action_Ani.special.empty() && manual->Action_Ani.special[0] > 0,
                         "Skill_List", std::to_string(skill.id) + " doesn't hold the battle");
    }
    // Thirty is also the number of steps in STEPS of QualitySteps.cpp, so a longer list there
    // calls for a higher number here.
    for (const QualityRow& row : check.rows<QualityRow>())
        check.at(row).holds(row.Nature_Quality.size() >= 30, "Nature_Quality", "30 steps needed");
});

const CheckGroup monsterChecks([](Check& check) {
    for (const MonsterRow& row : check.rows<MonsterRow>()) {
        const auto at = check.at(row);
        at.refers<CharacterRow>("C_ID", row.C_ID);
        at.holds(row.C_ID != 0, "C_ID", "no body");
        // Rejects negative values as well as 0.
        at.holds(row.HP > 0, "HP", "born dead");
        at.refers<SkillRow>("Nor_Skill", row.Nor_Skill);
        at.refers<SkillRow>("Skill_List", row.Skill_List);
        at.refers<SkillRow>("Passive_Skill", passives(row));
        at.refers<SkillRow>("Combo_Skill", row.Combo_Skill);
        // A monster fights by itself like a pet, so the same ban on aimed skills applies. Its body
        // in CharacterRow is checked apart, by characterChecks.
        checkUnaided(check, at, row.Skill_List);
    }
});

/// Kinds of ranges that a battle knows.
bool isRange(const SkillRange& range) {
    using R = SkillRange;
    // The cases are grouped by how many limits a kind carries: none, one, two, or one to eight for
    // jobs. A limit too many fails just like one too few.
    switch (range.kind) {
        case R::TARGET:
            // Only the side is tested for this kind and the next: a target is an enemy, oneself is
            // a friend. Their limits are not looked at.
            return range.side == R::ENEMIES;
        case R::SELF:
            return range.side == R::FRIENDS;
        case R::LANE:
        case R::ALL:
        case R::FURTHEST:
        case R::REARMOST:
        case R::GIVEN:
        case R::GIVEN_TOO:
            return range.limits.empty();
        case R::WEAKEST:
        case R::HEALTHIEST:
        case R::RANDOM:
            return range.limits.size() == 1;
        case R::AROUND_TARGET:
        case R::AHEAD:
        case R::BEFORE_TARGET:
        case R::AROUND_POINT:
        case R::BOTH_SIDES:
        case R::CARRYING_BUFF:
            return range.limits.size() == 2;
        case R::JOBS:
            return !range.limits.empty() && range.limits.size() <= 8;
        // A kind that is added to SkillRange must get a case above, or each skill that uses it is
        // reported.
        default:
            return false;
    }
}

void checkBuffs(Check& check, const Check::At& at, const char* column,
                const std::vector<BuffEntry>& buffs) {
    at.refers<BuffRow>(column, buffs);
    for (const BuffEntry& entry : buffs) {
        // Equal neighbours and empty lists pass; only a number lower than the one before it fails.
        for (const auto* stars : {&entry.stars, &entry.longerStars, &entry.likelierStars})
            at.holds(std::is_sorted(stars->begin(), stars->end()), column, "stars must rise");
        const BuffRow* buff = check.rows<BuffRow>().find(entry.id);
        // A bundle's Value_Eff names other buffs, as buffChecks shows, so the bundle itself is not
        // asked for a raise of time or chance. An unknown id has been through refers() above.
        if (!buff || buff->Buff_Type == BuffType::BUNDLE) continue;
        // Stars can lengthen a buff only if it names a row of Raise_Eff for its time; the next
        // check asks the same for its chance.
        at.holds(entry.longerStars.empty() || buff->Time_Eff.raise, column,
                 "stars that don't lengthen " + std::to_string(entry.id));
        at.holds(entry.likelierStars.empty() || buff->Probably_Eff, column,
                 "stars that don't make " + std::to_string(entry.id) + " likelier");
    }
}

/// A range that takes the unit it is given: only passive skills that answer a hit are given one.
void checkGiven(const Check::At& at, const SkillRow& row) {
    const int range = row.Skill_Range.kind, trigger = row.Ext_Type.kind;
    // Other ranges find their units themselves and need no trigger, so they leave here.
    if (range != SkillRange::GIVEN && range != SkillRange::GIVEN_TOO) return;
    at.holds(row.Skill_Type == SkillType::PASSIVE &&
                 (trigger == SkillExt::HITS_TAKEN || trigger == SkillExt::CRITICAL_HITS_TAKEN),
             "Skill_Range", "nobody is given to this skill");
}

/// The skill's tip has room for three, and none may promise "0 s longer".
void checkStarTexts(const Check& check, const Check::At& at, const SkillRow& row) {
    at.holds(row.Extra_Dsr.size() <= 3, "Extra_Dsr", "more than three lines");
    for (const StarText& line : row.Extra_Dsr) {
        at.text("Extra_Dsr", line.text);
        // The text of a line is converted to a number, which is its id in the string table.
        const StringRow* text = check.rows<StringRow>().find(int64_t(line.text));
        // Only a text with the placeholder {1} shows a number, so a line without it may belong to
        // a star that gains nothing measurable. Missing texts are left to the call above.
        if (text && text->CONTENT.find("{1}") != std::string::npos)
            at.holds(starGain(check.tables, row, line.star) > 0, "Extra_Dsr",
                     "star " + std::to_string(line.star) + " brings nothing");
    }
}

const CheckGroup skillChecks([](Check& check) {
    for (const SkillRow& row : check.rows<SkillRow>()) {
        const auto at = check.at(row);
        for (const auto& texts : row.Upgrade_Dsr)
            for (const GainText& text : texts) at.text("Upgrade_Dsr", text.id);
        checkStarTexts(check, at, row);
        checkBuffs(check, at, "Buff_ID", row.Buff_ID);
        checkBuffs(check, at, "Buff_ID2", row.Buff_ID2);
        checkBuffs(check, at, "Addition_Buff", row.Addition_Buff);
        at.refers<SkillRow>("Follow_Skill_ID", row.Follow_Skill_ID);
        at.refers<SkillRow>("Eff_Skill_ID", row.Eff_Skill_ID);
        at.holds(isRange(row.Skill_Range), "Skill_Range", "no such range");
        // For this kind the first limit is the id of a buff, so it must exist like the other ids.
        if (row.Skill_Range.kind == SkillRange::CARRYING_BUFF)
            at.refers<BuffRow>("Skill_Range", row.Skill_Range.limits[0]);

        checkGiven(at, row);

        const size_t times = row.Action_Ani.phases.size();
        // The last phase is the end and those before it are hits, so a single phase would be an
        // end without a hit. No phases at all is accepted.
        at.holds(times != 1, "Action_Ani", "a hit and an end needed");
        const bool zone = row.Ext_Type.kind == SkillExt::ZONE;
        // A first value of 100 excuses the skill from giving a value for each hit.
        const bool full = !row.Skill_Value.empty() && row.Skill_Value[0] == 100;
        // Four phases mean three hits and need three values. The 1 is added on the left because
        // times is unsigned: with no phases, times - 1 would wrap round to a huge number.
        at.holds(full || zone || row.Skill_Value.size() + 1 >= times, "Skill_Value",
                 "fewer values than hits");
        // Passive skills are exempt even if their Ext_Type is a channel.
        if (row.Skill_Type != SkillType::PASSIVE && row.Ext_Type.kind == SkillExt::CHANNEL)
            at.holds(!row.Follow_Skill_ID.empty(), "Follow_Skill_ID", "a channel repeats a skill");
        // A cost type of 0 has no upgrade rows. For any other, each level from 1 to 100 is looked
        // up, so one gap in the curve is reported for each skill that uses it.
        if (row.Cost_Type.type != 0)
            for (int level = 1; level <= TOP_SKILL_LEVEL; ++level)
                at.refers<Skill_UpgradeRow>("Cost_Type",
                                            Skill_UpgradeRow::keyOf(row.Cost_Type.type, level));
    }
});

/// What a buff can do: change an attribute, or something of its own.
bool isEffect(const BuffEffect& effect) {
    // Kinds above 1000 are a second form of the same attributes: 1007 stands for attribute 7.
    // Exactly 1000 is not reduced.
    const int attribute = effect.kind > 1000 ? effect.kind - 1000 : effect.kind;
    // Switches on the whole kind, not on the reduced attribute, so the special effects below have
    // no second form by name. Adding 1000 to one leaves it to the range test in the default case.
    switch (effect.kind) {
        case BuffEffect::DAMAGE:
        case BuffEffect::DAMAGE_TOO:
        case BuffEffect::HEALING:
        case BuffEffect::SHIELD:
        case BuffEffect::PHYSICAL_SHIELD:
        case BuffEffect::MAGICAL_SHIELD:
        case BuffEffect::DAMAGE_TAKEN:
        case BuffEffect::DAMAGE_BY_CASTERS_LIFE:
        case Attrib::ATTRIB_SKILL_CD:
            return true;
        default:
            return attribute >= 0 && attribute <= Attrib::ATTRIB_MAX;
    }
}

const CheckGroup buffChecks([](Check& check) {
    for (const BuffRow& row : check.rows<BuffRow>()) {
        const auto at = check.at(row);
        at.refers<BuffRow>("Show_Eff", row.Show_Eff);
        at.refers<Raise_EffRow>("Time_Eff", row.Time_Eff.raise);
        at.refers<Raise_EffRow>("Probably_Eff", row.Probably_Eff);
        // Value_Eff is read in two ways: in a bundle each entry names a member buff, in any other
        // buff it is an effect that isEffect() must know.
        for (const BuffEffect& effect : row.Value_Eff)
            if (row.Buff_Type == BuffType::BUNDLE)
                at.refers<BuffRow>("Value_Eff", effect.member);
            else
                at.holds(isEffect(effect), "Value_Eff", "no effect " + std::to_string(effect.kind));
    }
});

const CheckGroup talentChecks([](Check& check) {
    for (const TalentRow& row : check.rows<TalentRow>()) {
        const auto at = check.at(row);
        at.refers<SkillRow>("Skill_Effect", row.Skill_Effect);
        // The icon may be borrowed from a skill or from a talent, so an id found in either table
        // will do.
        at.refers<SkillRow, TalentRow>("ICON", row.ICON);
        // The target is the id of a buff in this case only; otherwise it is an attribute, as in
        // the check of Star_Talent above.
        if (row.Base_Effect.onBuff()) at.refers<BuffRow>("Base_Effect", row.Base_Effect.target);
        // Reads as a condition: if the talent works on a buff and raises its chance, it must name
        // the skill. Talents on attributes, or on other sides of a buff, pass without one.
        at.holds(!row.Base_Effect.onBuff() || int(row.Base_Effect.value) != TalentEffect::CHANCE ||
                     row.Skill_Effect != 0,
                 "Skill_Effect", "the skill whose buff becomes likelier is missing");
    }
    for (const Talent_ProjectRow& row : check.rows<Talent_ProjectRow>()) {
        const auto at = check.at(row);
        at.refers<CharacterRow>("Character_ID", row.Character_ID);
        for (const TalentLine& line : row.Lines)
            for (const TalentCell& cell : line) at.refers<TalentRow>("Lines", cell.talent);
        // Lines are filled up to whole pages, so 3, 6 or 9 pass and 7 fails. An empty tree passes
        // too.
        at.holds(row.Lines.size() % 3 == 0, "Lines", "three lines a page");
    }
});

const CheckGroup bondChecks([](Check& check) {
    // The leading digits of a bond's id tell what it joins: 56010000 to 56019999 list characters,
    // all other ids list equipment.
    constexpr int64_t COMPANIONS = 5601, SHOWN = 6;
    for (const RelationshipRow& row : check.rows<RelationshipRow>()) {
        const auto at = check.at(row);
        at.holds(row.ID_List.size() <= SHOWN, "ID_List", "more than six members");
        if (row.ID / 10000 == COMPANIONS)
            at.refers<CharacterRow>("ID_List", row.ID_List);
        else
            at.refers<EquipRow>("ID_List", row.ID_List);
        for (const BondRaise& raise : row.Attribute_Raise)
            at.refers<AttributeRow>("Attribute_Raise", raise.attribute);
    }
});

/// The curves are walked from the first row on, so they must rise.
template <class Row>
void checkRises(Check& check, const char* column, double Row::*value) {
    const Table<Row>& table = check.rows<Row>();
    // Starts at the second row, so a table with one row or none passes. Equal neighbours fail, and
    // it is the order of the rows that counts, not their ids.
    for (size_t i = 1; i < table.size(); ++i)
        check.at(table[i]).holds(table[i].*value > table[i - 1].*value, column, "must rise");
}

const CheckGroup ruleChecks([](Check& check) {
    checkRises<NatureRow>(check, "Nature_Lv", &NatureRow::Nature_Lv);
    checkRises<Damage_DerateRow>(check, "Defence", &Damage_DerateRow::Defence);
    for (const Intro_AvatarRow& row : check.rows<Intro_AvatarRow>()) {
        check.at(row).refers<CharacterRow>("C_ID", row.C_ID);
        check.at(row).refers<EquipRow>("Head", std::vector{row.Head, row.Weapon, row.Wing});
    }
    // The content of a chest depends on the job that opens it, so each row is tried with all six,
    // including those without a job yet. What comes out may be an item, equipment or a card.
    for (const Job_baoxiangRow& row : check.rows<Job_baoxiangRow>())
        for (const Job job :
             {Job::GENERAL, Job::WARRIOR, Job::MAGE, Job::THIEF, Job::MINISTER, Job::ARCHER})
            check.at(row).refers<ItemRow, EquipRow, CardRow>("Jianshi", chestContent(row, job));
    for (const Skill_UpgradeRow& row : check.rows<Skill_UpgradeRow>())
        check.at(row).refers<ItemRow>("Material", row.Material);
    for (const WakeupRow& row : check.rows<WakeupRow>())
        check.at(row).refers<AttributeRow>("Para", row.Para);
});

}  // namespace
