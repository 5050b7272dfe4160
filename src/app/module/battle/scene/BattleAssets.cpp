/*
 * Lists the files that a battle needs before it starts: map sheets, result pictures, the injury
 * effect, and the skeletons and skill effects of its units. collectAssets feeds a Collector, which
 * goes from each unit to its config row and from there to its skills. Files that don't exist are
 * left out. Voices and skill sounds aren't in the list; they are registered with the audio manager
 * on the way.
 */
#include "app/module/battle/scene/BattleAssets.h"

#include <set>
#include <stdexcept>

#include "app/Registry.h"
#include "app/components/BattleEffectFactory.h"
#include "app/config/Character.h"
#include "app/config/Monster.h"
#include "app/config/Skill.h"
#include "app/config/Tables.h"
#include "app/manager/IxoAudio.h"
#include "app/module/battle/scene/BattleMapEffects.h"
#include "engine/files/Files.h"

namespace game::battle {

namespace {

using combat::UnitType;

class Collector {
public:
    std::vector<std::string> files;

    void add(std::string file) {
        if (engine::files::exists(file)) files.push_back(std::move(file));
    }

    // Character types are looked up among the characters first; other types, and characters not
    // found there, among the monsters. A monster's model comes from C_ID, not from its own id. A
    // unit in neither table throws, while a missing file or skill is merely skipped.
    void addUnit(const combat::Preview& unit) {
        if (const auto* character =
                combat::isCharacter(unit.type) ? ixo.data->find<CharacterRow>(unit.id) : nullptr)
            addRow(*character, character->ID, unit);
        else if (const auto* monster = ixo.data->find<MonsterRow>(unit.id))
            addRow(*monster, monster->C_ID, unit);
        else
            throw std::runtime_error("no config" + std::to_string(unit.id) +
                                     ",type:" + std::to_string(int(unit.type)));
    }

private:
    template <class Row>
    void addRow(const Row& row, int64_t model, const combat::Preview& unit) {
        addSkeleton(SPINE_PATH, model);
        addSkill(row.Nor_Skill.id);
        for (const SkillEntry& skill : row.Skill_List) addSkill(skill.id);
        // Plain monsters get neither a combo skill nor a card skeleton.
        if (unit.type != UnitType::MONSTER) {
            addSkill(row.Combo_Skill.id);
            addSkeleton(CARD_PATH, model);
        }
        if (combat::isCharacter(unit.type) || unit.type == UnitType::SUPPORT)
            ixo.audio->addPreLoadTalk(model);
    }

    void addSkeleton(const char* folder, int64_t model) {
        const std::string name = std::to_string(model), base = folder + name + "/" + name;
        // The check needs the .json ending, but the list gets the path without it, unlike the
        // entries from add.
        if (engine::files::exists(base + ".json")) files.push_back(base);
    }

    // An id of 0 or without a row adds nothing.
    void addSkill(int64_t id) {
        const SkillRow* skill = id ? ixo.data->find<SkillRow>(id) : nullptr;
        if (!skill) return;
        ixo.audio->addPreLoadSkill(id);
        const auto addEffect = [&](const std::string& index) {
            // A skill can borrow the pictures of another: Eff_Skill_ID, if set, replaces its own
            // id in the file name. The sound above still goes by the skill's own id.
            const int64_t file = skill->Eff_Skill_ID ? skill->Eff_Skill_ID : id;
            add(BattleEffectFactory::effectFile(
                {.path = SKILL_PATH, .file = file, .index = index}));
        };
        const SkillEffects& shown = skill->Show_Effect;
        int phase = 0;
        // The order gives the file index: cast is 1, object 2, hit 3. A flip-book in the additive
        // layer of the object thus gives "2_Add". Other effect types are passed over.
        for (const EffectFiles* effect : {&shown.cast, &shown.object, &shown.hit}) {
            const std::string index = std::to_string(++phase);
            if (EffectType(effect->plain) == EffectType::FLIP_BOOK) addEffect(index);
            if (EffectType(effect->additive) == EffectType::FLIP_BOOK) addEffect(index + "_Add");
        }
        // Only a list of two or more names layers: {2, 0, 3} adds "1_2" and "1_3".
        if (shown.cast.extra.size() > 1)
            for (const int layer : shown.cast.extra)
                if (layer) addEffect("1_" + std::to_string(layer));
    }
};

}  // namespace

std::vector<std::string> collectAssets(int map, std::span<const combat::Preview> units) {
    Collector assets;
    for (const std::string& sheet : BattleMapEffects::sheetsOf(map)) assets.add(sheet + ".pvr.ccz");
    for (const char* picture : {"frame_1", "img_wing", "win"})
        assets.add(UI_PATH + std::string("Battle/battle_reward_") + picture + ".png");
    for (const char* index : {"_1_Add", "_2_Add"})
        assets.add(BattleEffectFactory::effectFile({.file = "effect_injure", .index = index}));

    // Three units of the same id are collected once. Different units that share a skill can still
    // list its files twice.
    std::set<int64_t> seen;
    for (const combat::Preview& unit : units)
        if (seen.insert(unit.id).second) assets.addUnit(unit);
    // A member isn't moved implicitly on return, so without std::move the list would be copied.
    return std::move(assets.files);
}

}  // namespace game::battle
