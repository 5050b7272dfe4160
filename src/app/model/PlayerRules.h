#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "app/config/goods/equip/EquipRules.h"
#include "app/config/goods/equip/EquipSets.h"
#include "app/config/heroes/growth/ExpRules.h"
#include "app/model/heroes/CharacterRecord.h"
#include "app/model/town/TaskListData.h"

/// Rules that take the tables and what the player has. Those of the tables alone are beside the
/// tables: EquipRules, ExpRules, CampaignRules …
namespace game {

struct CharacterRow;
struct TalentPupil;

/// Whether somebody is the player himself, and not another.
bool isPlayer(std::string_view username);

/// LEADER and the leader's own id both stand for the leader, here and in the next two.
bool isLeader(int64_t character);
/// The leader or a pet, only to look at; null for somebody whom the player hasn't.
const CharacterRecord* getBaseData(int64_t character);
/// Whether the player has the character or not; null for an id that is none.
const CharacterRow* getCharacterRow(int64_t character);

/// The fragment with which the player's leader or a pet rises in stars.
int64_t getChipID(int64_t character);
/// What the screens call somebody: the leader goes by the player's nickname.
std::string getRoleName(int64_t character);
/// The name in the table; empty for a character without a row.
std::string characterName(int64_t character);
std::string callingName(Job job);

/// What the next level of the leader or of a pet takes; empty at the top.
ExpRow getExpCfg(const CharacterRecord& character);
/// What the leader or a pet is worth in a fight right now; 0 for somebody whom the player hasn't.
int64_t getPow(int64_t character);
/// Null while it isn't learned.
const Learned* getTalent(int64_t talent, int64_t character);
/// Anybody's hero or pet, as the rules of talents take it.
TalentPupil talentPupil(const CharacterRecord& character);

// ---- Equipment; nothing where the piece isn't ready for such a step

struct StrengthenCheck {
    bool affordable = false;
    int64_t cost = 0;
    int reached = 0;  ///< the level at which the coins run out
};
/// To the next level.
std::optional<StrengthenCheck> checkEquipStrengthenCondition(const EquipRecord& equip);
/// To the highest level at its star.
std::optional<StrengthenCheck> checkEquipStrengthenAllCondition(const EquipRecord& equip);

struct UpgradeCheck {
    bool met = false;
    std::vector<ItemCount> materials;  ///< unused
    int level = 1;                     ///< unused: that the leader needs
};
/// To the next star.
std::optional<UpgradeCheck> checkEquipUpgradeCondition(const EquipRecord& equip);

/// The bless level that a destiny weapon reaches with what is in the bag.
int getMaxDestinyBlessLevel(const EquipRecord& equip);

/// What somebody wears, as the rules of suits take it.
std::vector<WornEquip> wornEquips(const EquipSlots& worn);

// ---- Tasks

/// Everything that there is to read about a task, be it from the server or from the tables.
TaskRecord::Detail getTaskFullData(const TaskRecord& task);

}  // namespace game
