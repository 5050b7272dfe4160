/*
 * Builds a hero from its character row and learned skills, then answers requests for its buttons.
 * Each learned skill is matched with the row to find its use, created with its follow skills,
 * handed to `keep`, and filed by pointer as normal, listed, passive or combo. Buttons count from 1
 * along the list, and a request that continues a cast can put the replacement on the button.
 */
#include "app/combat/units/HeroUnit.h"

#include "app/combat/simulation/FightState.h"
#include "app/config/battle/SkillRules.h"
#include "app/config/heroes/Character.h"

namespace game::combat {

namespace {

constexpr int64_t FIRST_GREATER_COMBO = 29'000'000;
/// The levels of the skills that destiny equipment lends lie above this.
constexpr int LENT_LEVELS = 1000;

enum class Use { NORMAL, LIST, PASSIVE, COMBO };
struct Listed {
    Use use;
    SkillEntry entry;
};

/// How a character's row lists a skill; the last mention counts.
std::optional<Listed> listed(const CharacterRow& conf, int64_t id) {
    std::optional<Listed> found;
    const auto look = [&](Use use, std::span<const SkillEntry> entries) {
        for (const SkillEntry& entry : entries)
            if (entry.id == id && id != 0) found = {use, entry};
    };
    // Each later call overrides the earlier ones, so a skill named both in the list and as the
    // combo becomes the combo. The `Passive_Skill` slots count with their first entry, the
    // `Reincarnat_Skill` slots with all of theirs.
    look(Use::NORMAL, {&conf.Nor_Skill, 1});
    look(Use::LIST, conf.Skill_List);
    for (const auto* slot : {&conf.Passive_Skill_1, &conf.Passive_Skill_2, &conf.Passive_Skill_3,
                             &conf.Passive_Skill_4})
        if (!slot->empty()) look(Use::PASSIVE, {slot->data(), 1});
    for (const auto* slot : {&conf.Reincarnat_Skill_1, &conf.Reincarnat_Skill_2,
                             &conf.Reincarnat_Skill_3, &conf.Reincarnat_Skill_4})
        look(Use::PASSIVE, *slot);
    look(Use::COMBO, {&conf.Combo_Skill, 1});
    return found;
}

}  // namespace

HeroUnit::HeroUnit(FightState& shared, int guid, const RoleAttrib& role, int star)
    : Unit(shared, guid, role.conf->ID,
           role.conf->AI_Type == AiType::FIGHTER ? UnitType::PET : UnitType::LEADER,
           role.attrib_list) {
    const CharacterRow& conf = *role.conf;
    if (conf.Nor_Skill.id == 0) throw CombatError(std::to_string(id()) + " not has normal skill");
    setBody(conf.Bounding_Box[0], conf.Zoom, game::isLaneBound(conf.Att_Type));
    // Must be set before the loop below learns the skills, which read the star for their damage,
    // buffs and follow skills.
    traits = {.job = conf.Job_Type,
              .star = star,
              .isIdle = conf.AI_Type == AiType::IDLE,
              .equips = {role.equips.begin(), role.equips.end()}};
    // Bonuses from attributes are rounded up: 12.3 adds 13.
    sp_ = {.cur = conf.INITIAL_SP + std::ceil(get_attrib(Attrib::SP_INIT)),
           .max = conf.LIMIT_SP + std::ceil(get_attrib(Attrib::SP)),
           .recover = conf.RECOVER_SP + std::ceil(get_attrib(Attrib::SP_RECOVER))};
    for (const Learned& skill : role.cur_skill_list) learn(conf, skill);
}

void HeroUnit::learn(const CharacterRow& conf, Learned learned) {
    std::optional<Listed> how = listed(conf, learned.id);
    if (!how && learned.id > FIRST_GREATER_COMBO && listed(conf, learned.id - GREATER_COMBO))
        how = {Use::COMBO, {learned.id, "combo"}};
    // Tried last, so a skill that the row lists keeps its level as it is. An unlisted one of level
    // 1003 becomes a passive of level 3 with a chance of 100.
    if (!how && learned.level > LENT_LEVELS) {
        how = {Use::PASSIVE, {learned.id, "", 100}};
        learned.level -= LENT_LEVELS;
    }
    // A skill that fits no use is passed over without an error.
    if (!how) return;

    Skill& skill = keep(Skill::learn(*this, how->entry, learned.level));
    switch (how->use) {
        case Use::NORMAL:
            skill.normal = true;
            skill_list.normal = &skill;
            break;
        case Use::LIST:
            skill_list.list.push_back(&skill);
            break;
        case Use::PASSIVE:
            passives.add(skill);
            break;
        case Use::COMBO:
            skill.markCombo();
            skill_list.combo = &skill;
            break;
    }
}

Skill& HeroUnit::onButton(int button) const {
    if (!skillOnButton(button))
        throw CombatError("qte skill " + std::to_string(button) + " not find");
    return *skill_list.list[size_t(button - 1)];
}

bool HeroUnit::isReady(int button, double dt) const {
    const Cooldowns::Entry* cooldown = cooldowns().find(skillOnButton(button));
    // The cooldown counts up: at 9.5 of 10, a step of 0.5 is enough. No entry means no wait.
    return !cooldown || cooldown->cur + dt >= cooldown->total;
}

void HeroUnit::do_qte(const ManualRequest& request, Actions actions) {
    if (request.kind == ManualRequest::CAST) {
        if (anti_skill()) return;
        Skill& skill = onButton(request.skill_idx);
        qte_attack(skill, request, actions);
        shared.log.do_skill(*this, skill);
        return;
    }

    // Both are read before `qte_continue`, so that the swap goes by the cast which the request
    // met, whatever becomes of `attack`.
    const int button = attack ? attack->skill_idx : 0;
    Skill* replacement = button ? attack->skill->replace_skill : nullptr;
    qte_continue(*this, request, actions);
    // An earlier request in the same cast may have made the swap already. As the two skills point
    // at each other, a later cast of the replacement swaps back.
    if (!replacement || &onButton(button) == replacement) return;
    skill_list.list[size_t(button - 1)] = replacement;
    shared.fight.screen().doSkillIcon(button, replacement->id());
}

}  // namespace game::combat
