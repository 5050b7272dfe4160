/*
 * Turns a level into the text that players see, led by the number of rebirths if there are any.
 * The overloads differ in where they find rebirths and level, and all end in the same helper.
 */
#include "app/services/heroes/LevelTexts.h"

#include "app/Registry.h"
#include "app/config/heroes/growth/Levels.h"
#include "app/model/RoleSnapshot.h"

namespace game {

namespace {

std::string levelText(int rebirths, int level, LvStyle style) {
    const bool brief = style == LvStyle::SHORT;
    if (rebirths > 1)
        return ixo.text(brief ? "common.reborn_level_brief" : "common.reborn_level_full", rebirths,
                        level);
    if (rebirths == 1)
        return ixo.text(brief ? "common.reborn_once_level_brief" : "common.reborn_once_level_full",
                        level);
    // Without a rebirth, any style but FULL gives the bare number, such as 35.
    return style == LvStyle::FULL ? ixo.text("common.level_full", level) : std::to_string(level);
}

}  // namespace

std::string getShowLv(int totalLevel, LvStyle style) {
    return levelText(rebirthsAt(totalLevel), levelSinceRebirth(totalLevel), style);
}

std::string getShowLv(const CharacterRecord& character, LvStyle style) {
    return levelText(character.rebornLv(), character.showLv(), style);
}

std::string getShowLv(const RoleSnapshot& player, LvStyle style) {
    // The list holds one entry for each rebirth, so its length is their number.
    const std::vector<int>& reborn = player.reincarnat_lev;
    return levelText(int(reborn.size()), shownLevel(player.level, reborn), style);
}

}  // namespace game
