/*
 * Gathers the paths of the files that a fight may show, so that they can be loaded before it
 * starts. The list begins with a fixed part, then each unit adds its figure, head, card and the
 * effects of its skills, and at last the skill and buff tables are searched for effects that can't
 * be tied to a unit. All paths go into one set, so a file that several units share is named once.
 * The tables must be loaded before, as the rows are looked up in them.
 */
#include "app/module/battle/FightPreload.h"

#include "app/Registry.h"
#include "app/components/figures/CharacterSkeleton.h"
#include "app/config/battle/Monster.h"
#include "app/config/heroes/Character.h"
#include "app/config/table/Tables.h"
#include "app/module/battle/fighters/UnitRow.h"
#include "app/module/battle/skills/SkillEffects.h"
#include "app/module/common/figures/CharacterCard.h"

namespace game::battle {

namespace {

using Files = std::set<std::string>;
using BattleEffectFactory::effectFile;

// A path is the three parts joined, so `folder` may already hold the start of the file name:
// "Effect/effect_revive/effect_revive" with the names "" and "_Add" gives effect_revive.gaf and
// effect_revive_Add.gaf.
struct Series {
    const char* folder;
    std::vector<const char*> names;
    const char* ending;
};
/// What any fight may show.
const Series COMMON[] = {
    {"Effect/effect_injure/effect_injure_", {"1", "2"}, "_Add.gaf"},
    {"Effect/effect_sing/effect_sing_", {"1", "2"}, "_Add.gaf"},
    {"Effect/effect_revive/effect_revive", {"", "_Add"}, ".gaf"},
    {"Effect/effect_connect/effect_connect_", {"1", "2", "3", "4", "5", "6"}, ".gaf"},
    {"Effect/treasurebo/treasurebo_", {"1", "2", "3", "4", "5"}, ".gaf"},
    {"Effect/",
     {"effect_flash/effect_flash", "effect_charge/effect_charge_Add", "effect_drag/effect_drag_Add",
      "showImage/showImagefx", "View/Team/5050061/5050061", "View/Team/5050061_Add/5050061_Add"},
     ".gaf"},
    {"Fonts/num_", {"dmg", "dmg_1", "dmg_2", "dmg_3", "dmg_4", "heal", "battle_combo1"}, ".png"},
    {"View/Battle/battle_",
     {"img_crit", "magic_miss", "magic_immune", "phy_immune", "damage_immune_1", "damage_immune_2",
      "damage_immune_3", "hpBg", "hpBar1", "sing_progress", "bosshp_bg_3", "bosshp_bg_mask",
      "pcs_boss_hp", "bossType_1", "bossType_2", "bossType_3", "hud_boss_back"},
     ".png"},
    {"View/Battle/battleCombo/battleCombo_", {"mask", "x"}, ".png"},
};

// Takes an optional, so callers can pass on what a row may lack; a missing effect and a particle
// effect add nothing.
void add(Files& files, const std::optional<EffectSpec>& effect) {
    if (effect && effect->type != EffectType::PARTICLES) files.insert(effectFile(*effect));
}

void addSkill(Files& files, const SkillRow& skill) {
    for (const SkillPhase phase : {SkillPhase::CAST, SkillPhase::OBJECT, SkillPhase::HIT})
        for (const EffectSpec& effect : effectsOf(skill, phase)) add(files, effect);
    for (const auto& effect : stageEffectsOf(skill)) add(files, effect);
}

void addUnit(Files& files, const combat::Preview& unit) {
    const UnitRow data = unitRowOf(unit);
    for (std::string& file : filesOfFigure(data.look())) files.insert(std::move(file));
    files.insert(HEAD_PATH + std::to_string(data.look()) + ".png");
    // The card is needed only by units whose row has a combo skill.
    if (data.Combo_Skill)
        for (std::string& file : common::filesOfCard(data.look())) files.insert(std::move(file));
    // skillsOf also gives 0 and repeated ids. An id without a row is passed over here, and the set
    // absorbs the repeats.
    for (const int64_t id : skillsOf(unit))
        if (const auto* skill = ixo.data->find<SkillRow>(id)) addSkill(files, *skill);
}

}  // namespace

// Joins the skills that the unit brings itself with those of its row, without removing doubles: a
// combo named in both places appears twice.
std::vector<int64_t> skillsOf(const combat::Preview& unit) {
    std::vector<int64_t> skills{unit.combo};
    for (const auto& skill : unit.skill_list_new) skills.push_back(skill.skill_id);
    // Generic, because characters and monsters have different row types that share these field
    // names.
    const auto addRow = [&skills](const auto& row) {
        skills.insert(skills.end(), {row.Nor_Skill.id, row.Combo_Skill.id});
        for (const SkillEntry& skill : row.Skill_List) skills.push_back(skill.id);
    };
    // Unlike the lookup of skills in addUnit, a missing row isn't passed over here but throws.
    combat::isCharacter(unit.type) ? addRow(ixo.data->get<CharacterRow>(unit.id))
                                   : addRow(ixo.data->get<MonsterRow>(unit.id));
    return skills;
}

std::set<std::string> filesToPreload(std::span<const combat::Preview> units) {
    Files files;
    for (const auto& [folder, names, ending] : COMMON)
        for (const char* name : names) files.insert(folder + std::string(name) + ending);
    for (const combat::Preview& unit : units) addUnit(files, unit);

    // Talents and equipment bring these, and a record doesn't tell who has which.
    for (const SkillRow& skill : ixo.data->all<SkillRow>())
        if (skill.Skill_Type == SkillType::FOLLOW) addSkill(files, skill);
    // A buff may lack either effect; `add` then skips it.
    for (const BuffRow& buff : ixo.data->all<BuffRow>()) {
        add(files, startEffectOf(buff));
        add(files, loopEffectOf(buff));
    }
    return files;
}

}  // namespace game::battle
