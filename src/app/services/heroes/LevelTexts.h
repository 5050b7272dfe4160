#pragma once

#include <string>

#include "app/model/heroes/CharacterRecord.h"

/// How levels read across rebirths. The numbers alone are `showLv`, `rebornLv` and `totalLv` of a
/// record, or `levelSinceRebirth` and `rebirthsAt` (Levels.h) of a total level.
namespace game {

struct RoleSnapshot;

enum class LvStyle {
    FULL = 1,   ///< "Lv.60", and after a rebirth "Reborn Lv.35"
    PLAIN = 2,  ///< "60", "Reborn Lv.35"
    SHORT = 3,  ///< "60", "Reborn Lv.35", with texts of its own
};
std::string getShowLv(int totalLevel, LvStyle style);
std::string getShowLv(const CharacterRecord& character, LvStyle style);
std::string getShowLv(const RoleSnapshot& player, LvStyle style);

}  // namespace game
