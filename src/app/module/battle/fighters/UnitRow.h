#pragma once

#include <cstdint>
#include <vector>

#include "app/combat/record/BattleRecord.h"
#include "app/config/heroes/Units.h"
#include "engine/base/Geometry.h"

namespace game::battle {

/// What a view knows of its unit: the columns of its Character or Monster row, and its part in
/// this battle.
struct UnitRow {
    int64_t ID = 0;
    int64_t C_ID = 0;  ///< the character whose body a monster has; 0 for heroes and pets
    AiType AI_Type = AiType::PLAIN;
    AttackKind Att_Type = AttackKind::PHYSICAL_LANE;
    double Zoom = 1000, Combo_Zoom = 1000;  ///< × 1000
    engine::Size Bounding_Box;
    int Ti_Type = 2;
    double Move_SP = 0;
    int Star_Level = 0;
    int64_t Combo_Skill = 0;

    int guid = 0;
    int stance = 1;  ///< its slot
    int round = 1;   ///< 1 for the player's side, 2 to 4 for the waves
    combat::UnitType r_type = combat::UnitType::MONSTER;
    double HP = 1, comming_hp = 1;  ///< the greatest, and at the start
    double Att_SP = 0;              ///< seconds between attacks
    std::vector<int64_t> Skill_List, equip_list;
    bool isSelf = false;  ///< the player's own leader

    int entrance = 0;  ///< the stage's Monster_POType when this side walks in, else 0
    bool isBoss = false;
    int showBossHpBar = 0;  ///< the style of the top bar that shows its life, 0 for its own bar

    /// The character that is seen.
    int64_t look() const { return C_ID ? C_ID : ID; }
};

/// All but the last three fields, which the stage decides; `isSelf` is set for any leader of the
/// player's side. Throws when a row is missing.
UnitRow unitRowOf(const combat::Preview& unit);

}  // namespace game::battle
