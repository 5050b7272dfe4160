#pragma once

#include <string>

#include "app/model/heroes/CharacterRecord.h"

/// How levels read across rebirths. The numbers alone are `showLv`, `rebornLv` and `totalLv` of a
/// record, or `levelSinceRebirth` and `rebirthsAt` (Levels.h) of a total level.
namespace game {

struct RoleSnapshot;

enum class LvStyle {
    FULL = 1,   ///< "Lv.60", and after a rebirth "1× · Lv.35"
    PLAIN = 2,  ///< "60", "1× · Lv.35"
    SHORT = 3,  ///< "60", "1×-35"
};
std::string getShowLv(int totalLevel, LvStyle style);
std::string getShowLv(const CharacterRecord& character, LvStyle style);
std::string getShowLv(const RoleSnapshot& player, LvStyle style);

}  // namespace game
