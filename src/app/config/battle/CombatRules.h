#pragma once

#include "app/config/battle/BattleType.h"
#include "app/config/table/Tables.h"

/// Rules of battle whose numbers stand in tables.
namespace game {

/// Turns a rating of a hero or pet (hit, dodge, criticals, reductions, resistances) into points.
double calc_nature(const Tables& tables, double rating);

/// What a defence takes off an attack.
double calc_k(const Tables& tables, double defence);

/// How large the shadow below a body is, and an effect upon it, by its Ti_Type.
double shadowScale(int bodySize);
double effectScale(int bodySize);

/// How many seconds a round may last, and how many where a battle's type doesn't say.
inline constexpr double BATTLE_TIME = 90;
double roundTime(const Tables& tables, BattleType type);

}  // namespace game
