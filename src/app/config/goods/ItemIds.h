#pragma once

#include <cstdint>

/// Items that the code itself names.
namespace game {

// Counters of the player's records, which prices and rewards name like items.
constexpr int64_t ITEM_COIN_ID = 161020008;
constexpr int64_t ITEM_COIN_ID_PERCENT = 161020012;  ///< coins, times the leader's level
constexpr int64_t ITEM_DIAMOND_ID = 161020009;
constexpr int64_t ITEM_PHYPOWER_ID = 161020010;  ///< stamina
constexpr int64_t ITEM_TALENT_ID = 161020007;
constexpr int64_t PET_EXP_ID = 161020013;
constexpr int64_t ROLE_EXP_ID = 161010000;  ///< the nine ids after it are the party's experience
constexpr int64_t ITEM_EXP_ID = 161030000;  ///< shows the leader's experience
constexpr int64_t ITEM_VIP_SCORE_ID = 167100411;
constexpr int64_t ITEM_PVPSCORE_ID = 161030002;
constexpr int64_t ITEM_PVPBADGE_ID = 161030001;
constexpr int64_t ITEM_CONTRIBUTION_ID = 165020001;  ///< to the guild
constexpr int64_t ITEM_GUILD_DKP = 165020002;        ///< points for the guild's artifacts

constexpr int64_t ITEM_CHIP_LEADER = 166040011;  ///< the leader's own fragment
constexpr int64_t ITEM_CHIP_ALL = 166040010;     ///< stands in for a fragment of any character
constexpr int64_t ITEM_STRENGTHEN_ID = 163010007;
constexpr int64_t ITEM_INHERIT_ID = 164010057;

/// The fragment of a pet, from which the pet is made and its stars are raised.
constexpr int64_t petFragment(int64_t pet) { return pet + 150000000; }

}  // namespace game
