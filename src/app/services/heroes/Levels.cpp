/*
 * Turns a level into display text. The getShowLv overloads boil their source down to a number of
 * rebirths and the level since the last one, and levelText picks the wording from that pair and
 * the style.
 */
#include "app/services/heroes/Levels.h"

#include "app/Registry.h"
#include "app/config/heroes/growth/ExpRules.h"
#include "app/model/RoleSnapshot.h"

namespace game {

namespace {

std::string levelText(int rebirths, int level, LvStyle style) {
    const bool brief = style == LvStyle::SHORT;
    if (rebirths > 1) return formatText(ixo.string(brief ? 300375 : 300360), rebirths, level);
    if (rebirths == 1) return formatText(ixo.string(brief ? 300374 : 300359), level);
    return style == LvStyle::FULL ? formatText(ixo.string(300358), level) : std::to_string(level);
}

}  // namespace

std::string getShowLv(int totalLevel, LvStyle style) {
    return levelText(rebirthsAt(totalLevel), levelSinceRebirth(totalLevel), style);
}

std::string getShowLv(const CharacterRecord& character, LvStyle style) {
    return levelText(character.rebornLv(), character.showLv(), style);
}

std::string getShowLv(const RoleSnapshot& player, LvStyle style) {
    const std::vector<int>& reborn = player.reincarnat_lev;
    // One entry per rebirth, the last being the level shown: {80, 35} reads as two rebirths and
    // level 35.
    return levelText(int(reborn.size()), reborn.empty() ? player.level : reborn.back(), style);
}

}  // namespace game
