#pragma once

#include <cstdint>

/// The lessons that the code itself names, and what they are about. Their scripts are in
/// res/config/events/U_Event.json.
namespace game {

namespace GUIDE_ID {

enum : int64_t {
    // In town.
    FIRST_EGG = 650010001,
    FIRST_TEAM = 650010002,
    LEADER_QUALITY = 650010003,
    CLOTHES = 650010004,
    MAKE_PET = 650010005,
    WEAPON = 650010006,         ///< WEAPON_LEVELS follows it
    WEAPON_LEVELS = 650010007,  ///< WEAPON_REFINING follows it
    WEAPON_REFINING = 650010008,
    LEADER_STAR = 650010009,
    LEADER_SKILL = 650010010,
    FEED_PUDDING = 650010011,
    FIRST_TASK = 650010012,
    LEADER_TALENT = 650010013,
    LADDER = 650010014,
    CAT_GATES = 650010015,
    TOWER = 650010016,
    SECOND_EGG = 650010017,
    HAT = 650010018,
    WINGS = 650010019,
    WORLD_BOSS = 650010020,
    DEVIL_TRIALS = 650010021,
    GAP_IN_TEAM = 650010022,
    LARGER_TEAM = 650010023,
    DRESS_UP = 650010024,  ///< fills all seats at once
    BACK_TO_FIRST_FIGHT = 650010025,
    BACK_TO_SECOND_FIGHT = 650010026,
    ROAD_OF_CHAPTER_2 = 650010027,
    WINGS_FOR_PUDDING = 650010028,
    DRESS_UP_PUDDING = 650010029,
    ROAD_OF_CHAPTER_3 = 650010030,
    FORGE = 650010031,
    GROUP_BATTLE = 650010032,
    DAILY_CUP = 650010033,
    MAKE_ANOTHER_PET = 650010034,
    NEW_WINGS = 650010035,
    CHESTS = 650010036,
    FORGE_AGAIN = 650010037,

    // In the first fights, and from the campaign map.
    BEGIN_FIGHT = 650020001,
    BATTLE_SKILL = 650020002,
    STAR_CHEST = 650020004,
    RUIN = 650020005,

    // Along the road; a stage is one of chapter 2.
    STAGE_2 = 650030006,
    FIRST_FIGHT = 650030010,
    SECOND_FIGHT = 650030011,
    STAGE_3 = 650030012,
    STAGE_4 = 650030013,
    STAGE_5 = 650030014,
    SHUT_RUIN = 650030015,
};

constexpr bool leadsToRuin(int64_t guide) { return guide == RUIN || guide == SHUT_RUIN; }
/// It leads the player on from the campaign map.
constexpr bool leadsOnFromMap(int64_t guide) { return guide == STAR_CHEST || leadsToRuin(guide); }

}  // namespace GUIDE_ID

/// The task of FIRST_TASK, with which the main story's begin.
inline constexpr int64_t FIRST_MAIN_TASK = 550010001;

/// The chest of STAR_CHEST: the second of the first long area.
inline constexpr struct {
    int64_t area = 80020001;
    int stars = 20;
} TAUGHT_CHEST;

}  // namespace game
