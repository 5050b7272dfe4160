#pragma once

#include <optional>
#include <string>
#include <vector>

#include "app/config/campaign/RuinRules.h"
#include "app/config/goods/equip/Equip.h"
#include "app/config/town/AchievementRules.h"
#include "app/model/town/AchievementListData.h"

/// What the hall's screens ask about the player's achievements and collections.
namespace game::achi {

// ---- Achievements

/// All ids of a type, ascending, and how many they are.
std::vector<int64_t> getCfgDataByType(AchievementType type);  ///< unused
int getCfgAchiTotal(AchievementType type);                    ///< unused
/// The player's: those whose reward waits, those under way, those that are over.
std::vector<int64_t> getAchiList(AchievementType type);
/// Of all types.
std::vector<const AchievementRecord*> getAchiWithReward();

struct Progress {
    int64_t progress = 0;
    int64_t target = 0;
    bool operator==(const Progress&) const = default;
};
/// A rank counts as one thing to do.
Progress getAchiProgress(int64_t id, AchievementType type);

/// Points: of all achievements of a type, of the player's finished ones, and the player's score.
int getTotalAchi(AchievementType type);
int getCurTotalAchi(AchievementType type);
int getCompleteTotalAchi();

/// Below ICON_PATH; empty for an achievement without a picture.
std::string getIcon(int64_t id);
/// Of a row of type CONDITION; closed and without lines for any other.
OpenConditions getAchiState(int64_t id);

// ---- The collection of equipment

enum class EquipTab { ALL, WEAPON, HEAD, WING, CLOTHING, JEWELS };
/// Those that have an icon, the highest id first.
std::vector<int64_t> getEquipByType(EquipTab tab);
/// Its seat; none without a row.
std::optional<Seat> getEquipType(int64_t equip);

/// Worn by anybody, or in the bag.
bool checkHasEquip(int64_t equip);  ///< unused
struct BestEquip {
    int star = 0;
    int level = 0;  ///< maybe of another piece than the star
    bool operator==(const BestEquip&) const = default;
};
BestEquip getBestEquipInfo(int64_t equip);  ///< unused

struct NamedValue {
    std::string name;
    int64_t value = 0;
};
/// One of its attributes, counted from 1.
NamedValue getEquipAttri(int64_t equip, int star, int level, int slot);

// ---- Albums

int getCardTotalByType(AlbumKind kind);
/// The id of the row of Handbook that the player has reached, or 0.
int64_t getCardLvlByType(AlbumKind kind);

}  // namespace game::achi
