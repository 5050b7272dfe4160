/*
 * Joins a Team_War row to its stage and that to its boss, and gathers from the three what
 * describes a level. Each lookup runs only if the one before it found a row, so testing the boss
 * alone covers all three.
 */
#include "app/module/challenge/groupbattle/Level.h"

#include <algorithm>

#include "app/Registry.h"
#include "app/config/campaign/Stage.h"
#include "app/config/challenge/Team_War.h"
#include "app/config/heroes/Character.h"
#include "app/config/table/Tables.h"

namespace game::groupbattle {

std::string Level::head() const {
    return "View/GroupBattle/head/" + std::to_string(bossId) + ".png";
}

std::optional<Level> parseLevel(int64_t id) {
    const auto* row = ixo.data->find<Team_WarRow>(id);
    const auto* stage = row ? ixo.data->find<StageRow>(row->Stage_ID) : nullptr;
    const auto* boss = stage ? ixo.data->find<CharacterRow>(stage->Boss_Image.character) : nullptr;
    if (!boss) return {};
    // The colour is forced into 1 to 5: a row with 0 gives 1, one with 9 gives 5.
    return Level{.id = row->ID,
                 .level = row->Level,
                 .drops = stage->Show_Drop,
                 .bossId = boss->ID,
                 .bossName = ixo.string(boss->NAME_ID),
                 .colour = std::clamp(boss->background_colour, 1, 5)};
}

}  // namespace game::groupbattle
