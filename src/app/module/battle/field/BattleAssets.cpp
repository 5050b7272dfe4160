/*
 * Gathers the files to load before a battle and registers its sounds on the way. Sounds come
 * first, once for each unit id, and there a missing row ends the work with an exception. The file
 * list then grows from the controls, the map's sheets, the reward pictures and the units.
 */
#include "app/module/battle/field/BattleAssets.h"

#include <set>
#include <stdexcept>

#include "app/Registry.h"
#include "app/config/Folders.h"
#include "app/config/battle/Monster.h"
#include "app/config/heroes/Character.h"
#include "app/config/table/Tables.h"
#include "app/manager/IxoAudio.h"
#include "app/module/battle/FightPreload.h"
#include "app/module/battle/field/BattleMapEffects.h"
#include "app/module/battle/fighters/UnitRow.h"
#include "engine/files/Files.h"

namespace game::battle {

namespace {

/// What the controls show only in the course of a fight.
constexpr const char* OF_THE_CONTROLS[] = {
    "Effect/View/Battle/5050011/5050011.gaf", "Effect/View/Battle/5050011/5050011_Add.gaf",
    "Effect/View/Battle/effect_sp/effect_sp_Add.gaf",
    "Effect/View/Battle/battle_combo_count/battle_combo_count.gaf",
    "Fonts/num_battle_combo_count.png"};

void addSounds(const combat::Preview& unit) {
    // The type decides the table: characters have their own, and all other units, supports too,
    // must be in the monsters'.
    const bool isCharacter = combat::isCharacter(unit.type);
    if (isCharacter ? !ixo.data->find<CharacterRow>(unit.id) : !ixo.data->find<MonsterRow>(unit.id))
        throw std::runtime_error("no config" + std::to_string(unit.id) +
                                 ",type:" + std::to_string(int(unit.type)));
    for (const int64_t skill : skillsOf(unit)) ixo.audio->addPreLoadSkill(skill);
    // Other monsters get no voice here; those of bosses are added when the loading handler creates
    // them.
    if (isCharacter || unit.type == combat::UnitType::SUPPORT)
        ixo.audio->addPreLoadTalk(unitRowOf(unit).look());
}

}  // namespace

std::vector<std::string> collectAssets(int map, std::span<const combat::Preview> units) {
    std::set<int64_t> seen;
    for (const combat::Preview& unit : units)
        if (seen.insert(unit.id).second) addSounds(unit);

    std::vector<std::string> files(std::begin(OF_THE_CONTROLS), std::end(OF_THE_CONTROLS));
    for (const std::string& sheet : BattleMapEffects::sheetsOf(map))
        files.push_back(sheet + ".pvr.ccz");
    for (const char* picture : {"frame_1", "img_wing", "win"})
        files.push_back(UI_PATH + std::string("Battle/battle_reward_") + picture + ".png");
    // Drops files that aren't there, such as a sheet in another format. The units' files are added
    // afterwards and so aren't checked.
    std::erase_if(files, [](const std::string& file) { return !engine::files::exists(file); });
    for (const std::string& file : filesToPreload(units)) files.push_back(file);
    return files;
}

}  // namespace game::battle
