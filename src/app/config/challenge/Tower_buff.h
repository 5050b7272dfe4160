#pragma once

#include <vector>

#include "app/config/table/Values.h"

namespace game {

/// What a tower buff does.
enum class TowerBuffKind {
    BUFF_ATK = 1,
    BUFF_DEF = 2,
    BUFF_CRIT = 3,
    BUFF_MS = 4,
    BUFF_YC_SPEED = 5,
    BUFF_SP_SPEED = 6,
    BUFF_SP = 7,
    BUFF_RELIVE = 8,
    BUFF_ATK_SPEED = 9,
    BUFF_RES_HP = 10
};

/// How much a tower buff gives: a plain amount or a percentage.
struct TowerBuffValue {
    int absolute = 0;
    int percent = 0;
    PARTS(TowerBuffValue, absolute, percent)
};

struct TowerBuffEffect {
    TowerBuffKind kind = TowerBuffKind::BUFF_ATK;
    TowerBuffValue value;
    PARTS(TowerBuffEffect, kind, value)
};

/// A buff that the tower sells between two floors.
struct Tower_buffRow {
    static constexpr const char* TABLE = "Tower_buff";
    int64_t BUFF_ID = 0;  // also a Buff
    TowerBuffKind BUFF_TYPE = TowerBuffKind::BUFF_ATK;
    int Cost = 0;  // in the tower's own stones
    int Probability = 0;
    std::vector<int> Floor;  // where it is offered
    std::vector<TowerBuffEffect> Value_Eff;
    COLUMNS(Tower_buffRow, BUFF_ID, BUFF_TYPE, Cost, Probability, Floor, Value_Eff)
};

}  // namespace game
